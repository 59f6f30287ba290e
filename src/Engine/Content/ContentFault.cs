using System.Xml;
using System.Xml.Linq;

namespace Vantro.Engine.Content;

/// <summary>A fault in an authored file, with the place where an editor can jump to.</summary>
public readonly record struct ContentFault(string File, int Line, int Column, ContentError Error, string Message)
{
    /// <summary>Worth telling, but the game runs as well with it.</summary>
    public bool IsWarning => Error is ContentError.UnusedText or ContentError.MissingTranslation;

    public static ContentFault At(string file, XObject? place, ContentError error, string message)
    {
        IXmlLineInfo? info = place;
        return info?.HasLineInfo() == true
            ? new ContentFault(file, info.LineNumber, info.LinePosition, error, message)
            : new ContentFault(file, 1, 1, error, message);
    }

    /// <summary>The form in which compilers report, so that every editor and build log understands it.</summary>
    public override string ToString() => $"{File}({Line},{Column}): {(IsWarning ? "warning" : "error")} OC{(int)Error:000}: {Message}";
}
