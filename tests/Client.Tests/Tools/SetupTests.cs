/*
 * Checks what build/setup.sh says and does on machines that lack different things. Look reads in
 * the script, defines shell functions that stand in for commands such as uname, sudo and apt-get,
 * sets the variables of the case and calls check_tools. The functions answer from those variables,
 * and the false apt-get notes its arguments in the file "brought" in a temporary home folder.
 * Whatever is named in that file counts as present from then on, so an installation can be
 * followed to its end.
 */
using System;
using System.Diagnostics;
using System.IO;
using System.Runtime.CompilerServices;
using Xunit;

namespace Vantro.Client.Tests.Tools;

/// <summary>What somebody reads who has just cloned the project. Each machine is one that the test makes up.</summary>
public sealed class SetupTests : IDisposable
{
    /// <summary>An ordinary user's Debian. Variables say what is different: what is "gone" isn't there, and whatever is installed is "brought".</summary>
    const string Machine = """
        brought=$HOME/brought
        has() { [[ " $gone " != *" $1 "* ]] || grep -qw -e "$1" "$brought" 2>/dev/null; }
        command() { has "$2" && builtin command "$@"; }
        uname() { echo Linux; }
        id() { echo "${user-1000}"; }
        getconf() { echo "glibc ${glibc-2.41}"; }
        ldconfig() { for name in libicuuc:libicu76 libEGL:libegl1 libGL:libgl1; do ! has "${name#*:}" || echo "${name%:*}.so.1"; done; }
        npm() { :; }
        node() { echo "v${nodejs-20.19.2}"; }
        dotnet() { has dotnet && echo "${sdk-10.0.401} [/usr/share/dotnet/sdk]"; }
        curl() { :; }
        wget() { :; }
        sudo() { [ "$1" != -n ]; }
        apt-get() { echo "$*" >>"$brought"; }
        apt-cache() {
            case $* in
                "pkgnames libicu") ! has lists || printf '%s\n' libicu-dev libicu76 libicu9 ;;
                "show npm") has lists ;;
                *) [ -n "${ubuntu-}" ] ;;
            esac
        }
        dnf() { :; }
        pacman() { :; }
        brew() { :; }

        """;

    /// <summary>
    /// The common end of the command that fetches the SDK; the cases put curl or wget before it,
    /// whichever the machine has.
    /// </summary>
    const string Installer = "https://dot.net/v1/dotnet-install.sh | bash -s -- --channel 10.0";

    readonly string _home = Directory.CreateTempSubdirectory("orvex-setup-").FullName;

    public void Dispose() => Directory.Delete(_home, recursive: true);

    /// <summary>
    /// The package managers are asked in the order apt-get, dnf, pacman, brew, so a case that wants
    /// a later one takes the earlier ones away. Graphics packages are named as a group: with only
    /// libegl1 gone, libgl1 is listed too. The false package list has libicu76 and libicu9, and the
    /// expected 76 is the higher number, though "9" sorts last as text. Without the lists that
    /// number can't be known, so libicu-dev is named after an update.
    /// </summary>
    [Theory]
    [InlineData("", "")]
    [InlineData("gone='libicu76 libegl1 npm dotnet'", "Please install what is missing: sudo apt-get install libicu76 libegl1 libgl1 libgl1-mesa-dri npm && curl -sSL " + Installer)]
    [InlineData("gone='libicu76 dotnet' ubuntu=yes", "Please install what is missing: sudo apt-get install libicu76 dotnet-sdk-10.0")]
    [InlineData("gone='dotnet curl'", "Please install what is missing: wget -qO- " + Installer)]
    [InlineData("gone='dotnet curl wget sudo'", "Please install what is missing: su -c 'apt-get install curl' && curl -sSL " + Installer)]
    [InlineData("gone='libicu76 lists'", "Please install what is missing: sudo apt-get update && sudo apt-get install libicu-dev")]
    [InlineData("gone='libicu76 libgl1 npm apt-get'", "Please install what is missing: sudo dnf install libicu mesa-libEGL mesa-libGL npm")]
    [InlineData("gone='libicu76 libgl1 apt-get dnf'", "Please install what is missing: sudo pacman -S icu mesa")]
    [InlineData("gone='npm apt-get dnf pacman'", "Please install what is missing: brew install node")]
    [InlineData("gone='npm dotnet apt-get dnf pacman brew'", "Please install what is missing: npm, the .NET 10 SDK")]
    [InlineData("sdk=8.0.414", "Please install what is missing (of the .NET SDK there is only 8.0.414): curl -sSL " + Installer)]
    [InlineData("nodejs=14.21.3", "Please install a newer Node.js: the build needs version 16, and this is v14.21.3: sudo npm install --global node@20")]
    [InlineData("gone='npm dotnet' glibc=2.35", "Please install what is missing: sudo apt-get install npm && sudo npm install --global node@20 && curl -sSL " + Installer)]
    [InlineData("glibc=2.31", "This system is too old: the game needs glibc 2.34, as in Debian 12 and Ubuntu 22.04, and this is glibc 2.31")]
    public void OneLineNamesAllThatIsMissingAndWhatBringsIt(string machine, string said)
    {
        // An empty expectation means no output at all, not even the prefix.
        if (!OperatingSystem.IsWindows())
            Assert.Equal(said == "" ? "" : $"orvex: {said}", Look(machine));
    }

    /// <summary>Nobody has fetched the lists of packages yet, and which ICU there is stands only there.</summary>
    [Fact]
    public void RootIsAskedForNothing()
    {
        if (OperatingSystem.IsWindows())
            return;
        // The case comes after Machine, so its apt-get replaces the one there. On "update" it
        // writes "lists" into "brought", from which time apt-cache knows the packages and libicu76
        // can be named.
        Assert.Equal("orvex: Installing ICU, npm; this takes a few minutes", Look("user=0 gone='libicu76 npm lists'; apt-get() { [ \"$1\" != update ] || set -- lists; echo \"$*\" >>\"$brought\"; }"));
        // The order of the lines shows that the update came before the installation.
        Assert.Equal("lists\ninstall libicu76 npm\n", File.ReadAllText(Path.Combine(_home, "brought")));
    }

    [Fact]
    public void AnSdkInTheHomeFolderServesBesideAnOlderOne()
    {
        if (OperatingSystem.IsWindows())
            return;
        var folder = Directory.CreateDirectory(Path.Combine(_home, ".dotnet")).FullName;
        // Lists an older SDK first, so it isn't enough to look at the first line.
        File.WriteAllText(Path.Combine(folder, "dotnet"), $"#!/bin/sh\necho '9.0.100 [{folder}/sdk]'\necho '10.0.401 [{folder}/sdk]'\n");
        // Without the right to execute, the file wouldn't be found as a command.
        File.SetUnixFileMode(Path.Combine(folder, "dotnet"), UnixFileMode.UserRead | UnixFileMode.UserExecute);
        // The machine's own dotnet has only 8.0.414. The home folder must become DOTNET_ROOT and
        // also the first entry of PATH, which is what remains when all from the first colon on is
        // cut off.
        Assert.Equal($"{folder} {folder}", Look("sdk=8.0.414", "; echo $DOTNET_ROOT ${PATH%%:*}"));
    }

    /// <summary>Such as the game's first start and that of its tests: both would install the same packages.</summary>
    [Fact]
    public void TwoBuildsGoOneAfterTheOther()
    {
        if (!OperatingSystem.IsLinux())
            return;
        // The false dotnet tries to take the lock on the build folder: "alone" means that build
        // holds it at that moment, "together" that it doesn't. The lock must be free again
        // afterwards, which gives "over". That comes first because dotnet's words go to a file
        // that is printed last.
        const string Build = "; root=$HOME; mkdir $HOME/build; dotnet() { flock -n $HOME/build echo together || echo alone; } >>$brought; build game/game; flock -n $HOME/build echo over; cat $brought";
        Assert.Equal("over\nalone", Look("", Build));
        // The loop turns until the lock can't be had, so build starts only once the background
        // process holds it. Otherwise build could come first and have nothing to wait for.
        Assert.Equal("orvex: Waiting for another build", Look("", "; root=$HOME; dotnet() { :; }; flock $HOME/build sleep 0.5 & while flock -n $HOME/build true; do :; done; build game/game"));
    }

    [Fact]
    public void WhatOnlyMakesTheGameOpenSoonerMayBeOutOfReach()
    {
        if (OperatingSystem.IsWindows())
            return;
        // This dotnet fails unless its arguments set AheadCompilerVersion, so build has to call it
        // again with that. "built" is printed in either case; the proof is that no word of the
        // failed attempt comes with it.
        const string Restore = "; root=$HOME; mkdir $HOME/build; dotnet() { [[ $* = *AheadCompilerVersion=* ]] || { echo 'Game.csproj : error NU1102: Unable to find it'; return 1; }; }; build game/game; echo built";
        Assert.Equal("built", Look("", Restore));
    }

    /// <returns>What it says there.</returns>
    string Look(string machine, string then = "")
    {
        // "gone" is set first because set -u makes reading an unset variable an error. The
        // functions follow the script so that they win over any of the same name in it, and the
        // case follows them for the same reason. What is passed as "then" is joined to check_tools
        // directly and must bring its own semicolon.
        var script = $"set -uo pipefail; gone=''; source '{Path.GetFullPath(Path.Combine(Here(), "../../../../build/setup.sh"))}'\n{Machine}{machine}\ncheck_tools{then}";
        var start = new ProcessStartInfo("bash", ["-c", script]) { RedirectStandardOutput = true, RedirectStandardError = true };
        start.Environment["HOME"] = _home;
        start.Environment.Remove("DOTNET_INSTALL_DIR");
        using var look = Process.Start(start)!;
        // Errors stand before ordinary output here, whichever was written first.
        return (look.StandardError.ReadToEnd() + look.StandardOutput.ReadToEnd()).TrimEnd();
    }

    static string Here([CallerFilePath] string path = "") => path;
}
