using System;
using System.IO;
using System.Text;
using RequestDispatcher = Vantro.Networking.Core.RequestDispatcher;

namespace Vantro.Client.TrafficInspector;

/// <summary>One reply, with a copy of its body: the client uses the original again at once.</summary>
public class LogEntry
{
    bool _isParsed;

    public LogEntry(HttpResponse response, DataOriginType originType)
    {
        (RequestTimeStamp, ResponseTimeStamp) = (response.Metrics.StartTime, response.Metrics.EndTime);
        Ping = (long)(ResponseTimeStamp - RequestTimeStamp).TotalMilliseconds;
        URL = SecretMask.Apply(response.Request.URL);
        ResponseDataType = RequestDispatcher.GetContentType(response.Headers);
        ResponseSizeInBytes = response.Length;
        ResponseBytes = GetStreamBytesAsArray(response.ResponseStream);
        DataOrigin = originType;
        // The body's own text would read the stream to the end, and others still want to.
        JsonBody = ResponseDataType != RequestDispatcher.DataType.JSON ? ""
            : ResponseBytes.Length > 0 ? Encoding.UTF8.GetString(ResponseBytes) : response.Body;
    }

    public DateTime RequestTimeStamp { get; }
    public DateTime ResponseTimeStamp { get; }

    /// <summary>Milliseconds from the request to the end of the reply.</summary>
    public long Ping { get; }

    /// <summary>The address, without the session that it may name.</summary>
    public string URL { get; }

    public RequestDispatcher.DataType ResponseDataType { get; }
    public int ResponseSizeInBytes { get; }

    /// <summary>Empty unless the body is JSON.</summary>
    public string JsonBody { get; }

    public byte[] ResponseBytes { get; }
    public DataOriginType DataOrigin { get; set; }

    /// <summary>The root of the body's tree. Null before <see cref="Parse"/>, and for a body that has none.</summary>
    public LogTreeNode? LogTreeNode { get; private set; }

    /// <summary>Why there is no tree.</summary>
    public string ParseError { get; private set; } = "";

    /// <summary>What is left of the stream, which stays where it is.</summary>
    public static byte[] GetStreamBytesAsArray(Stream? stream)
    {
        if (stream == null)
            return [];

        var position = stream.Position;
        using var copy = new MemoryStream();
        stream.CopyTo(copy, NetworkBufferPool.BufferSize);
        stream.Position = position;
        return copy.ToArray();
    }

    /// <param name="forceParse">Also if it has been done.</param>
    public void Parse(bool forceParse)
    {
        if (_isParsed && !forceParse)
            return;

        _isParsed = true;
        ParseError = "";
        switch (ResponseDataType)
        {
            case RequestDispatcher.DataType.JSON:
                LogTreeNode = new JsonTreeNode(JsonBody, null);
                break;
            case RequestDispatcher.DataType.MsgPack:
                ParseError = "Message Pack Not Supported";
                break;
            case RequestDispatcher.DataType.UrlEncoded:
                ParseError = "Unhandled Data Type –\u00A0Cannot be parsed";
                break;
            case RequestDispatcher.DataType.ProtoBuff or RequestDispatcher.DataType.Unspecified:
                ParseEnvelope();
                break;
            default:
                ParseError = "Unknown Data Type –\u00A0Cannot be parsed";
                break;
        }
    }

    void ParseEnvelope()
    {
        try
        {
            LogTreeNode = DataOrigin switch
            {
                DataOriginType.GameServer => new ProtobufGameServerRootTreeNode(ResponseBytes),
                DataOriginType.Platform => new ProtobufPlatformRootTreeNode(ResponseBytes),
                _ => null
            };
        }
        catch (Exception exception)
        {
            Debug.LogException(exception);
            ParseError = $"{exception.Message}\n{exception.StackTrace}";
        }
    }
}
