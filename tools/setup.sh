# What './play' and './test' share: finding, or where we may installing, what the machine misses.

need_dotnet() {
    if ! command -v dotnet >/dev/null; then
        echo "The .NET SDK 10.0 is missing. Get it from https://dotnet.microsoft.com/download/dotnet/10.0" >&2
        exit 1
    fi
    if ! dotnet --list-sdks | grep -q '^10\.'; then
        echo "The .NET SDK 10.0 is needed; this machine has: $(dotnet --list-sdks | cut -d' ' -f1 | tr '\n' ' ')" >&2
        exit 1
    fi
}

# What a window hangs on.
window_packages="libX11.so.6:libx11-6 libGL.so.1:libgl1 libXrandr.so.2:libxrandr2 libXinerama.so.1:libxinerama1
    libXcursor.so.1:libxcursor1 libXi.so.6:libxi6"

# has_part COMMAND or has_part LIBRARY.so.NUMBER
has_part() {
    case $1 in
        *.so.*) PATH=$PATH:/usr/sbin:/sbin ldconfig -p | grep -F "$1" >/dev/null ;;
        *) command -v "$1" >/dev/null ;;
    esac
}

# need_packages PART:PACKAGE... installs the Debian packages whose command or library is missing.
need_packages() {
    command -v apt-get >/dev/null || return 0
    local missing=() pair
    for pair in "$@"; do
        has_part "${pair%%:*}" || missing+=("${pair##*:}")
    done
    [ ${#missing[@]} -gt 0 ] || return 0
    if [ "$(id -u)" = 0 ]; then
        apt-get update -qq >&2 && DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends "${missing[@]}" >&2
    else
        echo "Missing: ${missing[*]}. Install with: sudo apt-get install --no-install-recommends ${missing[*]}" >&2
        exit 1
    fi
}

# Runs a command under a virtual screen where there is one to be had.
with_display() {
    if command -v xvfb-run >/dev/null; then
        xvfb-run -a -s "-screen 0 1280x720x24 -noreset" "$@"
    else
        "$@"
    fi
}
