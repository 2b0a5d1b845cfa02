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

# need_packages COMMAND:PACKAGE... installs the Debian packages whose command is missing.
need_packages() {
    [ "$(uname -s)" = Linux ] || return 0
    local missing=() pair
    for pair in "$@"; do
        command -v "${pair%%:*}" >/dev/null || missing+=("${pair##*:}")
    done
    [ ${#missing[@]} -gt 0 ] || return 0
    if [ "$(id -u)" = 0 ] && command -v apt-get >/dev/null; then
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
