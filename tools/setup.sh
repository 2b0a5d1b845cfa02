# Shared by './play' and './test': finds missing programs and libraries, and installs them if possible.

# Builds write small scripts there, and don't run them if the path has a space.
case ${TMPDIR:-} in *" "*) export TMPDIR=/tmp ;; esac

need_dotnet() {
    if [[ $PWD =~ %[0-9A-Fa-f]{2} ]]; then
        echo "The .NET SDK can't build in a folder with a percent escape in its name. Rename it: $PWD" >&2
        exit 1
    fi
    if ! command -v dotnet >/dev/null; then
        echo "The .NET SDK 10.0 is missing. Get it from https://dotnet.microsoft.com/download/dotnet/10.0" >&2
        exit 1
    fi
    if ! dotnet --list-sdks | grep -q '^10\.'; then
        echo "The .NET SDK 10.0 is needed; this machine has: $(dotnet --list-sdks | cut -d' ' -f1 | tr '\n' ' ')" >&2
        exit 1
    fi
}

game=artifacts/bin/Desktop/release/Desktop.dll

# The libraries that a window needs.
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

# Checks for a screen before the build, so that the error doesn't come only after a long wait.
need_screen() {
    [ "$(uname)" = Linux ] || return 0
    local display=${DISPLAY:-} number
    number=${display##*:}
    number=${number%%.*}
    case $display in
        "") ;;
        :* | unix:*)
            [ -S "/tmp/.X11-unix/X$number" ] || grep -qs "@/tmp/.X11-unix/X$number\$" /proc/net/unix && return 0
            ;;
        *) return 0 ;; # A remote display: only the game can check it.
    esac
    echo "There is no screen to open a window on (DISPLAY names none that answers). './play --headless' runs without one." >&2
    exit 3
}

# Builds the game unless nothing has changed since the last time, and says what it is doing. What counts is when a file
# came here (c): in an unpacked archive, newer sources may be older than the last build.
build_game() {
    local stamp=artifacts/play.stamp
    if [ -e $game ] && [ -e $stamp ] &&
        [ -z "$(find src tools content Directory.* global.json -newercm $stamp -print -quit)" ]; then
        return 0
    fi
    echo "Building the game; the first time takes about a minute." >&2
    mkdir -p artifacts
    touch $stamp.begun
    dotnet msbuild src/Desktop/Desktop.csproj -restore -property:Configuration=Release -nologo -verbosity:minimal |
        while IFS= read -r line; do
            case $line in
                *" -> "*) echo " ${line%% -> *}" ;;
                *": error "* | *": warning "*) echo "$line" ;;
            esac
        done >&2
    mv $stamp.begun $stamp
}

# Runs a command under a virtual screen if xvfb-run is available.
with_display() {
    if command -v xvfb-run >/dev/null; then
        xvfb-run -a -s "-screen 0 1280x720x24 -noreset" "$@"
    else
        "$@"
    fi
}
