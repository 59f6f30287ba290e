/*
 * Builds the body of a form upload and hides the server's reply behind the uploaded file.
 * CreateWebRequest serialises the form, lets the base make the web request and then puts in a
 * StubHandler, which returns the file as data and collects the real reply in Answer. FormSections
 * must be filled before that. The boundary is static and shared by all such requests, so each
 * serialisation sets the Content-Type header again.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Security.Cryptography;
using System.Text;

namespace Vantro.Networking.Core;

/// <summary>Uploads a form with a file. Its reply carries the file itself, so that the copy in the cache is what was uploaded.</summary>
public class PostFormRequest : CommonPostRequest
{
    const string BoundaryLetters = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789";

    static byte[] _boundaryBytes = NewBoundary();

    readonly bool _includeMd5ContentHeader;
    readonly string _formDataFileIdentifier;

    /// <param name="formDataFileIdentifier">The name of the section with the file.</param>
    public PostFormRequest(string url, string path, string? rawPath, bool includeMd5ContentHeader, string formDataFileIdentifier)
        : base(url, path, rawPath)
    {
        _includeMd5ContentHeader = includeMd5ContentHeader;
        _formDataFileIdentifier = formDataFileIdentifier;
        SetContentType();
    }

    public List<MultipartFormSection> FormSections { get; } = new();

    public byte[] BoundaryBytes => _boundaryBytes;

    /// <summary>
    /// The first section of that name counts. Without a name or a match this is null, and
    /// StubHandler then returns an empty body.
    /// </summary>
    public byte[]? FormData => string.IsNullOrEmpty(_formDataFileIdentifier)
        ? null
        : FormSections.Find(section => section.Name == _formDataFileIdentifier)?.Data;

    public override WebRequest CreateWebRequest()
    {
        SerializeForm();
        WebRequest request = base.CreateWebRequest();
        request.DownloadHandler = new StubHandler(FormData);
        return request;
    }

    public void SerializeForm()
    {
        // A boundary inside the data would end its section early. New ones are drawn until no
        // section contains it, and the last one then holds for later requests too.
        while (FormSections.Exists(section => section.Data != null && section.Data.AsSpan().IndexOf(_boundaryBytes) >= 0))
            _boundaryBytes = NewBoundary();
        // The header must name the boundary that Serialize writes, and another request may have
        // replaced it since the constructor ran.
        SetContentType();
        RawBody = Serialize();
        // Comes last, as it covers the finished body.
        if (_includeMd5ContentHeader)
            Headers["Content-MD5"] = HttpClientUtils.MD5Hash(RawBody);
    }

    /// <summary>
    /// Each part is a boundary line, its headers, an empty line and the data; null data makes an
    /// empty part. Without sections only the closing line is left.
    /// </summary>
    byte[] Serialize()
    {
        var body = new MemoryStream();
        string boundary = Encoding.ASCII.GetString(_boundaryBytes);
        foreach (MultipartFormSection section in FormSections)
        {
            Write($"--{boundary}\r\nContent-Disposition: form-data; name=\"{Quoted(section.Name)}\"");
            if (section.FileName != null)
                Write($"; filename=\"{Quoted(section.FileName)}\"");
            if (section.ContentType != null)
                Write($"\r\nContent-Type: {section.ContentType}");
            Write("\r\n\r\n");
            body.Write(section.Data ?? []);
            Write("\r\n");
        }
        Write($"--{boundary}--\r\n");
        return body.ToArray();

        void Write(string text) => body.Write(Encoding.UTF8.GetBytes(text));
    }

    void SetContentType() => Headers["Content-Type"] = "multipart/form-data; boundary=" + Encoding.ASCII.GetString(_boundaryBytes);

    /// <summary>
    /// A quote or a line break would end the quoted value or the header line, so a"b becomes a%22b.
    /// </summary>
    static string Quoted(string text) => text.Replace("\"", "%22").Replace("\r", "%0D").Replace("\n", "%0A");

    static byte[] NewBoundary() => Encoding.ASCII.GetBytes(RandomNumberGenerator.GetString(BoundaryLetters, 40));

    /// <summary>What the server answers only matters when it refuses.</summary>
    sealed class StubHandler : DownloadHandler, IFailureHandler
    {
        readonly byte[] _data;

        public StubHandler(byte[]? data) => _data = data ?? [];

        public MemoryStream Answer { get; } = new();

        public override bool ReceiveData(byte[] data, int length)
        {
            // The array may be longer than what was received: only the first length bytes count.
            Answer.Write(data, 0, length);
            return true;
        }

        public override byte[] GetData() => _data;
    }
}

/// <summary>Keeps the server's answer apart from the body that a good reply has.</summary>
interface IFailureHandler
{
    MemoryStream Answer { get; }
}
