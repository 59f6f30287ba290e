using System;
using System.IO;
using System.Xml;
using System.Xml.Linq;

namespace Vantro.Engine.Content;

/// <summary>An XML file that describes objects or settings.</summary>
/// <param name="Id">How everything else names it.</param>
/// <param name="Path">Where a person finds it.</param>
public sealed record AuthoredFile(string Id, string Path, XElement Root)
{
    public const string SceneElement = "Scene";

    /// <summary>The element under which other files can include it.</summary>
    public string Name => NameOf(Id);

    public static string NameOf(string id) => id[(id.LastIndexOf('/') + 1)..];

    /// <param name="id">Counts unless the file has an "id" of its own, which it keeps when it is moved.</param>
    public static AuthoredFile? Read(string id, string path, Stream xml, Action<ContentFault> report)
    {
        try
        {
            using var reader = XmlReader.Create(xml, new XmlReaderSettings { DtdProcessing = DtdProcessing.Prohibit, IgnoreComments = true });
            var root = XDocument.Load(reader, LoadOptions.SetLineInfo).Root!;
            return new AuthoredFile((string?)root.Attribute("id") ?? id, path, root);
        }
        catch (XmlException e)
        {
            report(new ContentFault(path, e.LineNumber, e.LinePosition, ContentError.UnreadableFile, e.Message));
            return null;
        }
    }
}
