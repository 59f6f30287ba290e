# What ./play and ./test share: looks for what they need and says in one line what to install.

root=$(cd "$(dirname "${BASH_SOURCE[0]}")/.." && pwd)
export DOTNET_CLI_TELEMETRY_OPTOUT=1 DOTNET_NOLOGO=1

say() { echo "orvex: $*" >&2; }
fail() { say "$*"; exit 1; }

check_tools() {
    if [ "$(uname)" = Linux ] && ! has_library libicuuc; then
        install libicu "$(apt-cache pkgnames libicu 2>/dev/null | grep -E '^libicu[0-9]+$' | sort -V | tail -1)" ||
            fail "Please install ICU, for example with: sudo apt-get install libicu-dev"
    fi
    command -v dotnet >/dev/null || fail "Please install the .NET 10 SDK, for example with: sudo apt-get install dotnet-sdk-10.0"
    dotnet --list-sdks | grep -q '^10\.' || fail "Please install version 10 of the .NET SDK; only these are there: $(dotnet --list-sdks | cut -d' ' -f1 | xargs)"
    command -v npm >/dev/null || fail "Please install npm, for example with: sudo apt-get install npm"
}

has_library() { [ -n "$(ldconfig -p 2>/dev/null | grep -m1 "$1\.so")" ]; }

# install WHAT PACKAGE...: only where nobody has to be asked for a password.
install() {
    local what=$1
    shift
    [ -n "$1" ] && [ "$(id -u)" = 0 ] && command -v apt-get >/dev/null || return 1
    say "Installing $what"
    { apt-get install -y -q "$@" || { apt-get update -q && apt-get install -y -q "$@"; }; } >/dev/null 2>&1
}

# build PROJECT: quiet as long as all goes well.
build() {
    local log faults restored processes=1 options=(-v:q -nodeReuse:false)
    log=$(mktemp)
    restored="$root/$(dirname "$1")/obj/restored"
    # The packages are looked for again only after a change of what names them.
    { [ -f "$restored" ] && [ -z "$(changed_since "$restored")" ]; } || options+=(-restore)
    # One process: starting others takes longer than all they could do side by side after a change. Only where nothing is built yet have they enough to do.
    [ -d "$root/src/Engine/bin" ] || processes=4
    # Without the stage that counts calls, the compiler, which goes on running, is at its full speed after three builds instead of eight. And code that is
    # written and run in the same memory starts sooner: the build's tools run for a few seconds, on files of this tree. "dotnet build" would leave two empty
    # folders in /tmp each time.
    if ! DOTNET_TieredPGO=0 DOTNET_EnableWriteXorExecute=0 dotnet msbuild "$root/$1" -m:$processes "${options[@]}" "${@:2}" >"$log" 2>&1; then
        if [[ " ${options[*]} " != *" -restore "* ]] && grep -qE 'NETSDK1004|NETSDK1064' "$log"; then
            rm -f "$log" "$restored"
            build "$@"
            return
        fi
        # "FILE(LINE,COLUMN): error ...": without the project, and without the remark that a step of the build ended badly.
        faults=$(grep -E 'error|warning (NU|OC)' "$log" | sed "s|$root/||g; s| \\[[^]]*proj\\]\$||
            /^src\/Client\(\.Core\)*\//s/does not exist in the current context/& (are you missing an assembly reference?)/
            /^src\/Client\.Core\//s/(are you missing a[^)]*assembly reference?)/(misspelt, or in src\/Client? Client.Core knows no screen)/
            /^src\/Client\//s/(are you missing a[^)]*assembly reference?)/(misspelt, or in src\/Client.Screens? Nothing below names what stands there)/" | awk '!told[$0]++')
        # Whatever else keeps the tools from working, they say at the end.
        [ -n "$faults" ] || faults=$(tail -5 "$log")
        { grep -v MSB3073 <<<"$faults" || echo "$faults"; } | head -20 | tell_homes >&2
        rm -f "$log"
        fail "The build failed."
    fi
    # What is worth telling though the game runs as well with it, such as texts that nobody uses, or a service that a class asks for and then forgets.
    sed -nE "s|$root/||g; s| \\[[^]]*proj\\]\$||; /warning (OC|CS)[0-9]+/p" "$log" | sort -u >&2
    rm -f "$log"
    [ ! -d "${restored%/*}" ] || [[ " ${options[*]} " != *" -restore "* ]] || touch "$restored"
}

# Namespaces are older than the folders, so a name that the compiler doesn't know gets its file and its "using".
tell_homes() {
    local line home
    while IFS= read -r line; do
        if [[ $line =~ error\ CS(0103|0246):.*\ name\ \'([A-Za-z]+) ]]; then
            home=$(grep -rlE --include='*.cs' "^[a-z ]*(class|struct|interface|enum|record) ${BASH_REMATCH[2]}\b" "$root/src" | head -1)
            [ -z "$home" ] || line="${line%.}. It stands in ${home#"$root/"}: $(sed -n 's/^namespace /using /p' "$home" | tr -d '\r' | head -1)"
        fi
        echo "$line"
    done
}

# changed_since FILE: a project, a version or a setting of the build that is newer.
changed_since() {
    find "$root" \( -name node_modules -o -name bin -o -name obj -o -name .git -o -name .data \) -prune -o \
        \( -name '*.csproj' -o -name '*.props' -o -name '*.targets' -o -name '*.slnx' -o -name global.json \) -newer "$1" -print -quit
}
