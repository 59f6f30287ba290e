using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Orvex.ContentPacker;
using Vantro.Engine.Content;
using Vantro.Engine.Desktop.Drawing;

// ContentPacker SOURCE-TREE ASSEMBLY-LIST OUTPUT-FOLDER
// Checks the content against the game's classes and packs it. Faults come out as the compiler's do.
ShaderFile.RegisterOwn();
try
{
    var build = new ContentBuild(args[0], TypeAssemblies.Load(args[1])).Load();
    var packing = Task.Run(() => build.Pack(args[2]));
    return Report([.. build.Check(), .. await packing]) ? 0 : 1;
}
catch (ContentException e)
{
    return Report([e.Fault]) ? 0 : 1;
}

static bool Report(IReadOnlyList<ContentFault> faults)
{
    foreach (var fault in faults)
        Console.WriteLine(fault);
    return faults.All(fault => fault.IsWarning);
}
