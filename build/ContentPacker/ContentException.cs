using System;
using System.Collections.Generic;
using System.IO;
using System.Text.Json;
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

    /// <summary>A damaged file is reported and counts as empty.</summary>
    public static XDocument LoadXml(string path, Action<ContentFault> report)
    {
        var xml = new XDocument(new XElement("damaged"));
        Try(path, report, () => xml = LoadXml(path));
        return xml;
    }

    /// <summary>Does something with a file. If that is damaged, it is reported, and the others get their turn all the same.</summary>
    public static void Try(string path, Action<ContentFault> report, Action work) => Try(report, () => Reading(path, _ =>
    {
        work();
        return true;
    }));

    public static void Try(Action<ContentFault> report, Action work)
    {
        try
        {
            work();
        }
        catch (ContentException e)
        {
            report(e.Fault);
        }
    }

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
        catch (JsonException e)
        {
            throw new ContentException(new ContentFault(path, (int)(e.LineNumber ?? 0) + 1, (int)(e.BytePositionInLine ?? 0) + 1, ContentError.UnreadableFile, e.Message));
        }
        catch (KeyNotFoundException e)
        {
            throw new ContentException(new ContentFault(path, 1, 1, ContentError.MissingReference, e.Message));
        }
        catch (InvalidDataException e)
        {
            throw new ContentException(new ContentFault(path, 1, 1, ContentError.UnreadableFile, e.Message));
        }
    }
}
