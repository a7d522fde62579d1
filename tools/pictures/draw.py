#!/usr/bin/python3
"""Draws the game's pictures anew: draw.py [zerizazu nun monastery ...]; all of them without a name."""
import importlib
import pathlib
import sys

TOOLS = {"draw", "limbs", "paint", "preview"}
every = sorted(path.stem for path in pathlib.Path(__file__).parent.glob("*.py") if path.stem not in TOOLS)
for name in sys.argv[1:] or every:
    importlib.import_module(name).draw()
