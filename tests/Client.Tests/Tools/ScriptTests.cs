/*
 * Runs the play and test scripts under bash in a made-up source tree, and compares what they say
 * and how often they build. Expect joins Tree, which lays out the sources and a false dotnet in a
 * new home folder, with the lines of one test, and reads only what these write to descriptor 3.
 * The false dotnet adds a line to "builds" at each build and makes a program that prints the
 * contents of its sources. An outdated program thus betrays itself by what it prints.
 */
using System;
using System.Diagnostics;
using System.IO;
using System.Runtime.CompilerServices;
using Xunit;

namespace Vantro.Client.Tests.Tools;

/// <summary>What ./play and ./test make of a small tree, whose build goes by dates, as the real one does.</summary>
public sealed class ScriptTests : IDisposable
{
    /// <summary>The game says what the build has found in the sources. "meanwhile" runs while it builds, and "tests" in place of tests.</summary>
    const string Tree = """
        cd "$HOME"
        mkdir -p build content src/Game/{Part,obj} tests/Any.Tests tools
        cp "$scripts"/{play,test} .
        cp "$scripts/build/setup.sh" build
        touch Directory.Build.props global.json
        echo 1 >src/Game/Code
        echo 2 >src/Game/Part/Code
        echo 3 >content/Text
        echo 'namespace Any;' >tests/Any.Tests/AnyTests.cs
        cat >tools/dotnet <<'END'
        #!/usr/bin/env bash
        cd "$HOME"
        case $1 in
            --list-sdks) echo "10.0.401 [$HOME/tools/sdk]" ;;
            test) eval "$tests" ;;
            msbuild | publish)
                echo build >>builds
                ! grep -r broken src || exit 1
                bin=src/Game/bin/Debug/net10.0/any
                mkdir -p $bin
                sources=$(find -L src content -name Code -o -name Text | sort)
                if [ ! -f $bin/Orvex ] || [ "$sources" != "$(cat $bin/list)" ] || [ -n "$(find $sources -newer $bin/Orvex)" ]; then
                    printf '#!/bin/sh\necho %s\n' "$(cat $sources | xargs)" >$bin/Orvex
                    chmod +x $bin/Orvex
                    echo "$sources" >$bin/list
                fi
                eval "${meanwhile-}"
        esac
        END
        chmod +x tools/dotnet
        PATH=$HOME/tools:$PATH

        """;

    /// <summary>
    /// The name has spaces in it, so a script that leaves a path unquoted fails here. xUnit makes a
    /// new instance for each case, and so each has a folder of its own.
    /// </summary>
    readonly string _home = Directory.CreateTempSubdirectory("orvex scripts ").FullName;

    public void Dispose() => Directory.Delete(_home, recursive: true);

    /// <summary>
    /// The program prints the sources in the order of their paths: content/Text, src/Game/Code,
    /// src/Game/Part/Code, hence "3 1 2". The number of builds leaves out the very first. In "an
    /// older file" one build takes up the 4; then the old file returns, older than the program. The
    /// false build goes by dates and would keep "3 4 2", so ./play has to notice the change and get
    /// the program made anew, which is the second build.
    /// </summary>
    [Theory]
    [InlineData("nothing", "true", "3 1 2", 0)]
    [InlineData("code", "echo 4 >src/Game/Code", "3 4 2", 1)]
    [InlineData("content", "echo 4 >content/Text", "4 1 2", 1)]
    [InlineData("a file that went", "rm src/Game/Code", "3 2", 1)]
    [InlineData("a program that went", "rm src/Game/bin/Debug/net10.0/any/Orvex", "3 1 2", 1)]
    [InlineData("an older file", "cp -p src/Game/Code old; echo 4 >src/Game/Code; ./play; mv old src/Game/Code", "3 1 2", 2)]
    [InlineData("an older folder", "cp -pr src/Game/Part old; echo 44 >src/Game/Part/Code; ./play; mv src/Game/Part new; mv old src/Game/Part", "3 1 2", 2)]
    [InlineData("a fault that went", "cp -p src/Game/Code old; echo broken >src/Game/Code; ./play; mv old src/Game/Code", "3 1 2", 2)]
    [InlineData("a fault that stays", "echo broken >src/Game/Code; ./play", "", 2)]
    [InlineData("code that changes while it is built", "echo 4 >src/Game/Code; meanwhile='echo 5 >src/Game/Code' ./play", "3 5 2", 2)]
    [InlineData("code that changes while it is read", "echo 4 >src/Game/Code; meanwhile='echo 5 >src/Game/Code; touch $bin/Orvex' ./play", "3 5 2", 2)]
    [InlineData("a copied folder, whose program is newer than the code", "echo 4 >src/Game/Code; touch src/Engine/obj/seen; touch src/Game/Code; touch src/Game/bin/Debug/net10.0/any/Orvex", "3 4 2", 1)]
    [InlineData("code in a linked folder", "mv src/Game/Part there; ln -s ../../there src/Game/Part; ./play; echo 4 >there/Code", "3 1 4", 1)]
    public void WhatStandsThereIsStarted(string what, string change, string said, int builds) =>
        Expect($"{what}: {said} after {builds}", $"./play; ({change}); ./play >said; echo \"{what}: $(cat said) after $(($(wc -l <builds) - 1))\" >&3");

    /// <summary>Git takes two places outside of a repository for files that differ.</summary>
    [Fact]
    public void WhoDownloadedTheCodeWithoutItsHistoryDoesNotEditIt() =>
        Expect("compiled", "meanwhile='[[ $* != *CompilesAhead=true* ]] || echo compiled >said' ./play; cat said >&3");

    /// <summary>What was left out for somebody who edits code is made up for once.</summary>
    [Fact]
    public void WhoNoLongerEditsCodeGetsTheFasterStart() =>
        Expect("compiled after 2", """
            mkdir .git
            printf '#!/bin/sh\n[ ! -e edited ]' >tools/git
            chmod +x tools/git
            export meanwhile='[[ $* != *CompilesAhead=true* ]] || echo compiled >>said'
            touch edited; ./play; ./play
            rm edited; ./play; ./play
            echo $(cat said) after $(wc -l <builds) >&3
            """);

    /// <summary>
    /// Three starts give two messages: the second start finds nothing to build and is silent, and
    /// the third has a program already, so it no longer speaks of a first time.
    /// </summary>
    [Fact]
    public void WhoWaitsForABuildReadsWhatFor() =>
        Expect("orvex: Building for the first time; this takes a few minutes\norvex: Building",
            "(./play; ./play; echo 4 >src/Game/Code; ./play) 2>told; cat told >&3");

    /// <summary>
    /// Here too the old file comes back with its old date before the last pack. The program is
    /// started directly, since ./play could build it anew and hide that the pack had left it
    /// outdated.
    /// </summary>
    [Fact]
    public void WhatStandsThereIsPacked() =>
        Expect("3 1 2", "./play pack linux; cp -p src/Game/Code old; echo 4 >src/Game/Code; ./play pack linux; mv old src/Game/Code; ./play pack linux; src/Game/bin/Debug/net10.0/any/Orvex >&3");

    /// <summary>
    /// The false dotnet runs the first value in place of the tests. A good end without a summary
    /// means that no test was found, and a summary of passed tests doesn't count if the run was
    /// aborted afterwards. "kill $PPID" ends the process that started dotnet.
    /// </summary>
    [Theory]
    [InlineData("echo 'Passed!  - Failed: 0, Passed: 2, Total: 2'", "2 passed, 0 failed", 0)]
    [InlineData("echo 'Failed!  - Failed: 1, Passed: 2, Total: 3'; exit 1", "2 passed, 1 failed", 1)]
    [InlineData("exit 0", "orvex: No test has the name Any.", 1)]
    [InlineData("echo 'Passed!  - Failed: 0, Passed: 2, Total: 2'; echo 'Test Run Aborted.'; exit 1", "orvex: One of the test runs ended before its time, with these words.", 1)]
    [InlineData("kill $PPID", "orvex: One of the test runs ended before its time, with these words.", 1)]
    public void ATestRunThatWasEndedFromOutsideHasNotPassed(string tests, string said, int result) =>
        Expect($"{said} {result}", $"export tests=\"{tests.Replace("$", "\\$")}\"; ./test Any >said 2>&1; result=$?; echo $(tail -1 said) $result >&3");

    void Expect(string said, string script)
    {
        // Only there ./play can tell whether something has changed.
        if (!OperatingSystem.IsLinux())
            return;
        // The order matters: descriptor 3 takes over the real output before the ordinary output is
        // thrown away. What the scripts print by themselves is therefore not compared unless a
        // test copies it to 3.
        var start = new ProcessStartInfo("bash", ["-c", $"exec 3>&1 >/dev/null 2>&1\n{Tree}{script}"]) { RedirectStandardOutput = true };
        start.Environment["HOME"] = _home;
        // The first ".." takes off the file's own name, so four of them lead from
        // tests/Client.Tests/Tools/ScriptTests.cs to the root.
        start.Environment["scripts"] = Path.GetFullPath(Path.Combine(Here(), "../../../.."));
        // A folder set on the machine that runs the tests would otherwise reach the scripts.
        start.Environment.Remove("DOTNET_INSTALL_DIR");
        using var run = Process.Start(start)!;
        Assert.Equal(said, run.StandardOutput.ReadToEnd().TrimEnd());
    }

    static string Here([CallerFilePath] string path = "") => path;
}
