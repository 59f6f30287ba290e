/*
 * Keeps the body of a POST as text or as raw bytes, and turns it into upload data when the web
 * request is made. To compress it, a caller takes the bytes from TryGetDataToCompress and gives
 * the result to TrySetCompressedData, which stores it and adds the header. Both return false from
 * then on, so a repeated attempt doesn't compress the body twice.
 */
using System.Text;

namespace Vantro.Networking.Core;

public abstract class CommonPostRequest : HttpRequest
{
    const string EncodingHeader = "Content-Encoding";

    byte[]? _rawBody;
    string? _body;
    bool _isDataCompressed;

    protected CommonPostRequest(string url, string path, string? rawPath) : base(url, path, rawPath, RequestMethod.Post)
    {
    }

    public override string MethodVerb => "POST";

    public override bool ShouldCompress { get; set; }

    /// <summary>Whether the body was compressed already, by an earlier attempt.</summary>
    public bool CompressionStatus => ContainsCompressedHeader() && _isDataCompressed;

    public string? Body
    {
        get => _body;
        // Text and raw bytes exclude each other: setting one clears the other, so no stale body is
        // left.
        set => (_body, _rawBody) = (value, null);
    }

    public byte[]? RawBody
    {
        get => _rawBody;
        set => (_body, _rawBody) = (null, value);
    }

    /// <summary>
    /// Null or empty text gives null, not an empty array.
    /// </summary>
    public byte[]? GetBodyBytes() => _rawBody ?? (string.IsNullOrEmpty(_body) ? null : Encoding.UTF8.GetBytes(_body));

    public virtual byte[]? GetDataToCompress() => GetBodyBytes();

    public virtual void SetCompressedData(byte[] compressedBody) => RawBody = compressedBody;

    public virtual bool ContainsCompressedHeader() => Headers.TryGetValue(EncodingHeader, out string? encoding) && encoding.Contains("gzip");

    public virtual void AddCompressedHeader()
    {
        if (!ContainsCompressedHeader())
            Headers.Add(EncodingHeader, "gzip");
    }

    public bool TryGetDataToCompress(out byte[]? bytes)
    {
        // The result can be true with null bytes, when there is no body.
        bytes = CompressionStatus ? null : GetDataToCompress();
        return !CompressionStatus;
    }

    public bool TrySetCompressedData(byte[] bytes)
    {
        if (CompressionStatus)
            return false;
        SetCompressedData(bytes);
        AddCompressedHeader();
        // Set last, after the body and the header are in place: CompressionStatus needs both
        // header and flag.
        return _isDataCompressed = true;
    }

    public override WebRequest CreateWebRequest()
    {
        WebRequest request = base.CreateWebRequest();
        request.UploadData = GetBodyBytes();
        request.DownloadHandler = new BufferPoolDownloadHandler();
        return request;
    }

    public override bool Equals(object? obj) => IsSameAs(obj as CommonPostRequest);

    /// <summary>Raw bytes don't count.</summary>
    public override int GetHashCode()
    {
        int hash = unchecked(base.GetHashCode() * 397);
        // Storing compressed bytes through RawBody clears the text, so the hash changes then.
        return _body == null ? hash : hash ^ HashOf(_body);
    }
}
