# What ./play and ./test share: looks for what they need, and installs it or says in one line how to.

root=$(cd "$(dirname "${BASH_SOURCE[0]}")/.." && pwd)
# On some systems only root's PATH leads to ldconfig.
PATH=$PATH:/usr/sbin:/sbin
export DOTNET_CLI_TELEMETRY_OPTOUT=1 DOTNET_NOLOGO=1

say() { echo "orvex: $*" >&2; }
fail() { say "$*"; exit 1; }

check_tools() {
    local missing old="" libc node
    libc=$(getconf GNU_LIBC_VERSION 2>/dev/null)
    if [[ $libc =~ ^glibc\ 2\.([0-9]+) ]] && [ "${BASH_REMATCH[1]}" -lt 34 ]; then
        fail "This system is too old: the game needs glibc 2.34, as in Debian 12 and Ubuntu 22.04, and this is $libc"
    fi

    find_missing
    # Only where nobody has to be asked for a password.
    if [ -n "$missing" ] && { [ "$(id -u)" = 0 ] || sudo -n true 2>/dev/null; }; then
        say "Installing $(names); this takes a few minutes"
        (install) >/dev/null 2>&1
        find_missing
    fi
    if [ -n "$missing" ]; then
        [[ $missing != *SDK ]] || old=$(dotnet --list-sdks 2>/dev/null | cut -d' ' -f1 | xargs)
        fail "Please install what is missing${old:+ (of the .NET SDK there is only $old)}: $(how_to_install || names)"
    fi

    node=$(node --version)
    [[ $node =~ ^v([0-9]+) ]] && [ "${BASH_REMATCH[1]}" -ge 16 ] || fail "Please install a newer Node.js: the build needs version 16, and this is $node: $(newer_node)"
    teach_git || true
}

# Tables are merged by their cells, as .gitattributes wishes. Git takes no programs from a repository by itself.
teach_git() {
    [ ! -e "$root/.git" ] || git -C "$root" config merge.table.driver \
        '[ -f build/merge-table.mjs ] && command -v node >/dev/null && exec node build/merge-table.mjs %O %A %B; git merge-file %A %O %B' 2>/dev/null
}

find_missing() {
    missing=""
    if [ "$(uname)" = Linux ]; then
        has_library libicuuc || missing+=" ICU"
        { has_library libEGL && has_library libGL; } || missing+=" OpenGL"
    fi
    { command -v npm && command -v node; } >/dev/null || missing+=" npm"
    find_sdk || missing+=" SDK"
    missing=${missing# }
}

names() { sed 's/ /, /g; s/SDK/the .NET 10 SDK/' <<<"$missing"; }

has_library() { [ -n "$(ldconfig -p 2>/dev/null | grep -m1 "$1\.so")" ]; }

# The SDK's own installer puts it into the home folder, and tells neither the shell nor the game. On the PATH may be an older one.
find_sdk() {
    local dotnet folder
    for dotnet in dotnet "${DOTNET_INSTALL_DIR:-${HOME-}/.dotnet}/dotnet"; do
        # "10.0.401 [/usr/share/dotnet/sdk]"
        folder=$("$dotnet" --list-sdks 2>/dev/null | sed -n 's|^10\..*\[\(.*\)/sdk\]$|\1|p' | tail -1)
        [ -n "$folder" ] || continue
        export DOTNET_ROOT=$folder PATH=$folder:$PATH
        return
    done
    return 1
}

install() {
    export DEBIAN_FRONTEND=noninteractive
    sudo() { command sudo --preserve-env=DEBIAN_FRONTEND "$@"; }
    # A new machine has no list of packages yet.
    ! command -v apt-get || eval "$(as_root "apt-get update")"
    yes | eval "$(how_to_install)"
}

as_root() { if [ "$(id -u)" = 0 ]; then echo "$1"; elif command -v sudo >/dev/null; then echo "sudo $1"; else echo "su -c '$1'"; fi; }

# npm can bring a newer one beside the system's.
newer_node() { as_root "npm install --global node@20"; }

# One command that can be pasted as it stands. Fails on a system whose packages have unknown names.
how_to_install() {
    # What the package manager calls each thing that may be missing.
    local ICU OpenGL npm=npm SDK="" install="" by=as_root before="" fetch="" thing packages="" command=""
    if command -v apt-get >/dev/null; then
        install="apt-get install" OpenGL="libegl1 libgl1 libgl1-mesa-dri"
        apt-cache show npm >/dev/null 2>&1 || before="$(as_root "apt-get update") && "
        ICU=$(apt-cache pkgnames libicu | grep -E '^libicu[0-9]+$' | sort -V | tail -1)
        ICU=${ICU:-libicu-dev}
        ! apt-cache show dotnet-sdk-10.0 >/dev/null 2>&1 || SDK=dotnet-sdk-10.0
    elif command -v dnf >/dev/null; then
        install="dnf install" ICU=libicu OpenGL="mesa-libEGL mesa-libGL"
    elif command -v pacman >/dev/null; then
        install="pacman -S" ICU=icu OpenGL=mesa
    elif command -v brew >/dev/null; then
        install="brew install" npm=node by=echo
    elif [ "$missing" != SDK ]; then
        return 1
    fi

    # Where there is no package for it, the SDK has an installer of its own.
    if [[ $missing == *SDK && -z $SDK ]]; then
        fetch="curl -sSL"
        if ! command -v curl >/dev/null; then
            if command -v wget >/dev/null; then fetch="wget -qO-"; else SDK=curl; fi
        fi
        fetch+=" https://dot.net/v1/dotnet-install.sh | bash -s -- --channel 10.0"
    fi
    for thing in $missing; do packages+=${!thing:+ ${!thing}}; done
    [ -z "$packages" ] || command=$before$($by "$install$packages")
    # In Ubuntu 22.04 and its relatives the npm package comes with Node.js 12.
    [[ $missing != *npm* || $install != apt-get* || $(getconf GNU_LIBC_VERSION 2>/dev/null) != *2.35 ]] || command+=" && $(newer_node)"
    echo "$command${command:+${fetch:+ && }}$fetch"
}

# build PROJECT: quiet as long as all goes well. Only the first time, which takes minutes, a terminal shows what is being built.
build() {
    local log faults restored processes=1 options=(-v:q -nodeReuse:false)
    # Two builds at once would install the same packages, and leave half of them.
    exec 4<"$root/build"
    ! command -v flock >/dev/null || flock -n 4 || { say "Waiting for another build"; flock 4; }
    date_old_files
    log=$(mktemp)
    restored="$root/$(dirname "$1")/obj/restored"
    # The packages are looked for again only after a change of what names them.
    { [ -f "$restored" ] && [ -z "$(changed_since "$restored")" ]; } || options+=(-restore)
    # One process: starting others takes longer than all they could do side by side after a change. Only where nothing is built yet have they enough to do.
    [ -d "$root/src/Engine/bin" ] || processes=4
    exec 3>"$log"
    if [ $processes = 4 ] && [ -t 2 ]; then
        exec 3>&2
        options[0]=-v:m
        options+=(-tl:on -fl "-flp:logfile=$log;verbosity=quiet")
    fi
    # Without the stage that counts calls, the compiler, which goes on running, is at its full speed after three builds instead of eight. And code that is
    # written and run in the same memory starts sooner: the build's tools run for a few seconds, on files of this tree. "dotnet build" would leave two empty
    # folders in /tmp each time.
    if ! DOTNET_TieredPGO=0 DOTNET_EnableWriteXorExecute=0 dotnet msbuild "$root/$1" -m:$processes "${options[@]}" "${@:2}" >&3 2>&1 3>&- 4<&-; then
        if [[ " ${options[*]} " != *" -restore "* ]] && grep -qE 'NETSDK1004|NETSDK1064' "$log"; then
            rm -f "$log" "$restored"
            build "$@"
            return
        fi
        # A package may be out of reach that only makes the game open sooner.
        if grep -q 'error NU1' "$log" && [[ "$*" != *AheadCompilerVersion=* ]]; then
            rm -f "$log"
            build "$@" -p:AheadCompilerVersion=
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
    exec 3>&- 4<&-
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

# files PLACE...: all that people wrote there, with its size and the time of its last change of any kind. Nobody can set that time, so what was brought from elsewhere
# has it from here. Only GNU's find tells it; with others there are no files.
files() { (cd "$root" && find -L $* \( -name node_modules -o -name bin -o -name obj \) -prune -o -type f -printf '%s %C@ %p\n' 2>/dev/null); }

# The build's tools go by dates alone: what has changed but is older than something they made, they may take for built. So it is with an older file that came back,
# one that was saved while they read it, and a folder that was copied.
date_old_files() {
    local seen="$root/src/Engine/obj/seen" sources='src build content tests Directory.* global.json' made file
    mkdir -p "${seen%/*}"
    if [ -f "$seen" ]; then
        made=$(cd "$root" && find src build tests -type f \( -path '*/bin/*' -o -path '*/obj/*' \) -printf '%T@ %p\n' 2>/dev/null | sort -n | tail -1 | cut -d' ' -f2-)
        files "$sources" | LC_ALL=C sort | LC_ALL=C comm -13 "$seen" - | while read -r _ _ file; do
            [ "$root/$file" -nt "$root/$made" ] || touch "$root/$file"
        done
    fi
    files "$sources" | LC_ALL=C sort >"$seen.new"
    mv "$seen.new" "$seen"
}

# changed_since FILE: a project, a version or a setting of the build that is newer.
changed_since() {
    find "$root" \( -name node_modules -o -name bin -o -name obj -o -name .git -o -name .data \) -prune -o \
        \( -name '*.csproj' -o -name '*.props' -o -name '*.targets' -o -name '*.slnx' -o -name global.json \) -newer "$1" -print -quit
}
