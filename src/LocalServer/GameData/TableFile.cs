using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Xml;
using System.Xml.Linq;

namespace Orvex.LocalServer.GameData;

/// <summary>One file of hand-written game data. Faults are gathered with file and line, so that one run shows them all.</summary>
internal sealed class TableFile
{
    private readonly List<string> _faults = [];
    private readonly HashSet<XObject> _known = [];
    private readonly string _path;

    public TableFile(string path)
    {
        _path = path;
        try
        {
            Root = XDocument.Load(path, LoadOptions.SetLineInfo).Root!;
        }
        catch (XmlException exception)
        {
            throw new InvalidDataException($"{path}({exception.LineNumber}): {exception.Message}", exception);
        }
    }

    public XElement Root { get; }

    public void Fault(XObject place, string what) => _faults.Add($"{_path}({((IXmlLineInfo)place).LineNumber}): {what}");

    /// <summary>Ends the start of the server when the file has a fault, such as an element that nobody read.</summary>
    public void Check()
    {
        // Whoever reads nothing by this class knows all names of the file.
        foreach (var element in _known.Count > 0 ? Root.Descendants() : [])
        {
            if (!element.DescendantsAndSelf().Any(_known.Contains))
            {
                Fault(element, $"Nothing here is called <{element.Name}>.");
            }
            else if (element.Attributes().FirstOrDefault(attribute => !_known.Contains(attribute)) is { } unread)
            {
                Fault(unread, $"<{element.Name}> has no \"{unread.Name}\".");
            }
        }

        if (_faults.Count > 0)
        {
            throw new InvalidDataException(string.Join(Environment.NewLine, _faults));
        }
    }

    /// <summary>Counts it as known, as something else reads it.</summary>
    public void Know(XAttribute? attribute)
    {
        if (attribute is not null)
        {
            _known.Add(attribute);
        }
    }

    /// <summary>An attribute in the wanted type. Without <paramref name="otherwise"/> it has to be there.</summary>
    public T Read<T>(XElement element, string name, T? otherwise = null)
        where T : struct, IParsable<T>
    {
        _known.Add(element);
        var attribute = element.Attribute(name);
        Know(attribute);
        if (attribute == null)
        {
            if (otherwise == null)
            {
                Fault(element, $"<{element.Name}> needs \"{name}\".");
            }

            return otherwise ?? default;
        }

        if (!T.TryParse(attribute.Value, CultureInfo.InvariantCulture, out var value))
        {
            Fault(attribute, $"\"{attribute.Value}\" is no {typeof(T).Name}.");
        }

        return value;
    }

    public string Text(XElement element, string name)
    {
        _known.Add(element);
        Know(element.Attribute(name));
        var text = (string?)element.Attribute(name) ?? "";
        if (text is "")
        {
            Fault(element, $"<{element.Name}> needs \"{name}\".");
        }

        return text;
    }

    /// <summary>A misspelt attribute would otherwise be a silent default.</summary>
    public void Allow(XElement element, params ReadOnlySpan<string> names)
    {
        _known.Add(element);
        foreach (var attribute in element.Attributes())
        {
            Know(attribute);
            if (!names.Contains(attribute.Name.LocalName))
            {
                Fault(attribute, $"<{element.Name}> has no \"{attribute.Name}\".");
            }
        }
    }
}
