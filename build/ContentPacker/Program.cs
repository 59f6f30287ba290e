using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Orvex.ContentPacker;
using Vantro.Engine.Content;
using Vantro.Engine.Desktop.Drawing;
using Vantro.Game;

// ContentPacker SOURCE-TREE ASSEMBLY-LIST OUTPUT-FOLDER [players]
// Checks the content against the game's classes and packs it; for players, without what only developers see. Faults come out as the compiler's do.
// ContentPacker licenses SOURCE-TREE CONTENT-FOLDER FILE-LIST OUTPUT-FILE
// Writes the page of licences for a finished game that has the listed files.
// ContentPacker paint SOURCE-TREE
// Paints most pictures of the first build while the game's code is compiled.
// ContentPacker icon DRAWING OUTPUT-FILE
// Paints the program's icon.

// Drawings have the same numbers on each machine: a German writes 0.5 with a comma.
CultureInfo.CurrentCulture = CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
switch (args)
{
    case ["licenses", var tree, var content, var list, var page]:
        var unicode = new License("Unicode character database", File.ReadAllText(Path.Combine(tree, "src", "Engine", "Text", "Unicode", "LICENSE.txt")));
        File.WriteAllText(page, $"{File.ReadAllText(Path.Combine(content, "licenses.txt"))}\n\n{License.Page([unicode, .. PackageSource.Licenses(File.ReadAllLines(list))])}");
        return 0;
    case ["paint", var tree]:
        // The compiler goes first.
        Process.GetCurrentProcess().PriorityClass = ProcessPriorityClass.BelowNormal;
        ContentBuild.PaintAhead(tree);
        return 0;
    case ["icon", var drawing, var icon]:
        File.WriteAllBytes(icon, ProgramIcon.Paint(File.ReadAllBytes(drawing)));
        return 0;
}

ShaderFile.RegisterOwn();
try
{
    var code = new ClientCode(args[0]);
    var last = new LastCheck(args[0], code, TypeAssemblies.PathsOfGame(args[1]), args[2]);
    if (last.StillHolds())
        return 0;
    last.Forget();
    // Otherwise the packer would wait for its own code to be compiled half of the time.
    using var known = KnownCode.TryStart(Path.GetDirectoryName(Path.GetFullPath(args[2]))!, "ContentPacker");
    var build = new ContentBuild(args[0], TypeAssemblies.Load(args[1]), code, isForPlayers: args.Contains("players"));
    var packing = Task.Run(() => build.Pack(args[2]));
    var faults = build.Load().Check();
    // The packer may have stumbled over what a check has found, too.
    if (faults.All(static fault => fault.IsWarning) || !(await Task.WhenAny(packing)).IsFaulted)
        faults = [.. DamagedFiles.WithoutConsequences(faults.Concat(await packing).Distinct())];
    if (faults.Count == 0)
        last.Keep();
    return Report(faults) ? 0 : 1;
}
catch (ContentException e)
{
    return Report([e.Fault]) ? 0 : 1;
}
catch (Exception e)
{
    // A build log shows the first line alone.
    Console.WriteLine($"ContentPacker : error OC000: The packer has a fault of its own: {e.Message.ReplaceLineEndings(" ")}");
    Console.WriteLine(e.StackTrace);
    return 1;
}

static bool Report(IReadOnlyList<ContentFault> faults)
{
    foreach (var fault in faults)
        Console.WriteLine(fault);
    return faults.All(fault => fault.IsWarning);
}
