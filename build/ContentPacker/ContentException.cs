using System;
using System.IO;
using System.Xml;
using System.Xml.Linq;
using Orvex.LocalServer.Texts;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker;

/// <summary>A fault after which there is nothing to go on with, as in a list that everything else needs.</summary>
public sealed class ContentException(ContentFault fault) : Exception(fault.Message)
{
    public ContentFault Fault => fault;

    public static XDocument LoadXml(string path) => Reading(path, static file => XDocument.Load(file, LoadOptions.SetLineInfo));

    /// <summary>Reads a file, and says where it is damaged.</summary>
    public static T Reading<T>(string path, Func<string, T> read)
    {
        try
        {
            return read(path);
        }
        catch (XmlException e)
        {
            throw new ContentException(new ContentFault(path, e.LineNumber, e.LinePosition, ContentError.UnreadableFile, e.Message));
        }
        catch (CsvException e)
        {
            throw new ContentException(new ContentFault(path, e.Line, 1, ContentError.UnreadableFile, e.Problem));
        }
        catch (InvalidDataException e)
        {
            throw new ContentException(new ContentFault(path, 1, 1, ContentError.UnreadableFile, e.Message));
        }
    }
}
