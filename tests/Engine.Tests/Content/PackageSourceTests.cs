/*
 * Checks how licence terms are gathered for shipped files. Package lays out a small package in a
 * temporary folder and answers the path of a library inside it, and PackageSource.Licenses has to
 * find the way from that path back to the package's description.
 */
using System;
using System.IO;
using System.Linq;
using Orvex.ContentPacker;
using Xunit;

namespace Orvex.Engine.Tests.Content;

public sealed class PackageSourceTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("packages").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void Each_shipped_package_brings_its_terms()
    {
        // Both Glyphs packages have the same terms and are merged into one entry. Wires brings no
        // licence file, and Game.dll belongs to no package and must be passed over.
        string[] files =
        [
            Package("Glyphs", "MIT", "Own terms"), Package("Glyphs.Native", "MIT", "Own terms"), Package("Wires", "BSD-3-Clause"),
            Path.Combine(Directory.CreateDirectory(Path.Combine(_folder, "own")).FullName, "Game.dll"),
        ];
        var licenses = PackageSource.Licenses(files).ToList();
        Assert.Equal(["Glyphs, Glyphs.Native", "Wires"], licenses.Select(license => license.Work));
        Assert.Equal("Own terms", licenses[0].Text);
        // Without a text of its own, Wires gets the wording of its licence with the author from
        // the nuspec put in.
        Assert.StartsWith("Copyright (c) Ada\n\nRedistribution", licenses[1].Text, StringComparison.Ordinal);

        string unseen = Package("Sounds", "GPL-3.0-only");
        // ToList makes the sequence run, since a lazy one would not throw before it is read. Terms
        // without a known text must stop the build and name the package.
        Assert.Contains("Sounds", Assert.Throws<InvalidDataException>(() => PackageSource.Licenses([unseen]).ToList()).Message, StringComparison.Ordinal);
    }

    /// <summary>Answers a file deep inside of it.</summary>
    private string Package(string name, string terms, string? text = null)
    {
        // Two steps up from lib/net10.0 is the package folder, where the nuspec and the licence
        // lie. The dll is never written; its path is enough.
        string folder = Directory.CreateDirectory(Path.Combine(_folder, name, "lib", "net10.0")).Parent!.Parent!.FullName;
        File.WriteAllText(Path.Combine(folder, $"{name}.nuspec"),
            $"""<package xmlns="urn:any"><metadata><id>{name}</id><authors>Ada</authors><license type="expression">{terms}</license></metadata></package>""");
        if (text != null)
            File.WriteAllText(Path.Combine(folder, "LICENSE.txt"), text + "\r\n");
        return Path.Combine(folder, "lib", "net10.0", $"{name}.dll");
    }
}
