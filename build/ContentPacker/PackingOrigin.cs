using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Security.Cryptography;
using System.Text;
using Vantro.Engine;
using Vantro.Engine.Desktop.Drawing;

namespace Orvex.ContentPacker;

/// <summary>Tells what a packed file was made from, so that it isn't made again of the same.</summary>
internal static class PackingOrigin
{
    /// <summary>Tells a file as it is now from what it was.</summary>
    public static string StampOf(string path)
    {
        var file = new FileInfo(path);
        return $"{file.FullName} {file.Length} {file.LastWriteTimeUtc.Ticks}";
    }

    /// <summary>A hash of the given lines and of the tools, which make something else of them when they change.</summary>
    public static string Hash(IEnumerable<string> lines)
    {
        var tools = new[] { typeof(Packer), typeof(Hull), typeof(ShaderFile) }.Select(static type => type.Module.ModuleVersionId.ToString());
        return Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(string.Join('\n', tools.Concat(lines)))));
    }
}
