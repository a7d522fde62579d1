# For the scripts beside it: without arguments, or with --help, they print the comment that they begin with.
case ${1-} in
  '' | -h | --help) sed -n '2,/^[^#]/s/^# //p' "$0"; exit $(($# == 0)) ;;
esac
