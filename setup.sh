# What `play` and `test` share. Each starts with: . setup.sh

root=$(cd "$(dirname "${BASH_SOURCE[0]}")" && pwd)

# A bare Debian has no ICU library, and without it even the compiler stops.
export DOTNET_SYSTEM_GLOBALIZATION_INVARIANT=1
export DOTNET_CLI_TELEMETRY_OPTOUT=1 DOTNET_NOLOGO=1

# Opened by the drawing library when it starts; no package manager knows that it wants them.
window=(libgl1 libxcursor1 libxi6 libxinerama1 libxrandr2 libasound2)

# need PACKAGE...: installs those that are missing. Other systems than Debian's family look after themselves.
need() {
    command -v dpkg-query >/dev/null || return 0
    local installed missing=() package
    # With the names that a package stands in for: some were renamed between releases.
    installed=$(dpkg-query -W -f '${db:Status-Status} ${Package}, ${Provides},\n' | grep '^installed ')
    for package; do
        grep -q " $package[, ]" <<<"$installed" || missing+=("$package")
    done
    [ ${#missing[@]} = 0 ] && return 0

    local as=()
    [ "$(id -u)" = 0 ] || as=(sudo)
    if [ ${#as[@]} = 0 ] || command -v sudo >/dev/null; then
        echo "Installing ${missing[*]}" >&2
        local log
        log=$("${as[@]}" apt-get update -q 2>&1
            "${as[@]}" env DEBIAN_FRONTEND=noninteractive \
                apt-get install -qy --no-install-recommends "${missing[@]}" 2>&1) && return 0
        tail -5 <<<"$log" >&2
    fi
    echo "These packages are missing and could not be installed: ${missing[*]}." >&2
    echo "Please install them as root: apt-get install ${missing[*]}" >&2
    exit 1
}

# on_virtual_screen COMMAND...
on_virtual_screen() {
    # Else it starts anew whenever its last window closes, and turns away one that opens just then.
    xvfb-run -a -s "-screen 0 1280x720x24 -noreset" "$@"
}

command -v dotnet >/dev/null || { echo "The .NET 10 SDK is missing: https://dotnet.microsoft.com/download" >&2; exit 1; }
