using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Reflection;
using System.Runtime.InteropServices;
using System.Text.RegularExpressions;

namespace Orvex.Build.Messages;

/// <summary>The stock compiler, as its package brings it for each system.</summary>
static partial class Protoc
{
    static readonly string Tools = typeof(Protoc).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>()
        .Single(attribute => attribute.Key == "ProtobufTools").Value!;

    /// <summary>The schemas that come with the compiler: timestamps, wrappers, descriptors.</summary>
    public static string WellKnownSchemas => Path.Combine(Tools, "include");

    public static void Run(IEnumerable<string> arguments)
    {
        var start = new ProcessStartInfo(Path.Combine(Tools, Executable())) { RedirectStandardError = true };
        start.ArgumentList.Add("--error_format=msvs");
        foreach (string argument in arguments)
            start.ArgumentList.Add(argument);

        using Process process = Process.Start(start)!;
        string errors = process.StandardError.ReadToEnd();
        process.WaitForExit();
        if (process.ExitCode != 0)
            throw new SchemaException(Place().Replace(errors.TrimEnd(), match => $"{match.Groups[1]}({Number(match.Groups[2])},{Number(match.Groups[3])}): error MSG5: "));
    }

    /// <summary>What the compiler writes before a fault. The build knows only its own way to name a place.</summary>
    [GeneratedRegex(@"^(.+\.proto)(?:\((\d+)\) : error in column=(\d+))?: ", RegexOptions.Multiline)]
    private static partial Regex Place();

    static string Number(Group found) => found.Success ? found.Value : "1";

    static string Executable()
    {
        if (OperatingSystem.IsWindows())
            return "windows_x64/protoc.exe";
        if (OperatingSystem.IsMacOS())
            return "macosx_x64/protoc";
        return RuntimeInformation.OSArchitecture == Architecture.Arm64 ? "linux_aarch64/protoc" : "linux_x64/protoc";
    }
}
