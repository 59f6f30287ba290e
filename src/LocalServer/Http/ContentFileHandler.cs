using System;
using System.IO;

namespace Orvex.LocalServer.Http;

/// <summary>Offers the files of one folder of the content, by their plain names.</summary>
internal abstract class ContentFileHandler(LocalServerOptions options, string folder) : Handler, IWithoutStore
{
    public override Reply Answer(Call call)
    {
        string name = call.Path["file"];
        var file = new FileInfo(Path.Combine(options.ContentFolder, folder, name));
        return Path.GetFileName(name) == name && name.AsSpan().IndexOfAny(Path.GetInvalidFileNameChars()) < 0 && file.Exists ? Reply.FromFile(file) : Reply.NotFound;
    }
}
