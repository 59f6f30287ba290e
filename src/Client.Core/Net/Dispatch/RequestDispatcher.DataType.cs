using System;
using System.Collections.Generic;

namespace Vantro.Networking.Core;

public partial class RequestDispatcher
{
    /// <summary>What a body is written in.</summary>
    public enum DataType
    {
        Unspecified = -1, JSON, MsgPack, ProtoBuff, UrlEncoded
    }

    public const string ContentTypeHeader = "Content-Type";
    public const string AcceptHeader = "ACCEPT";

    protected const string Json = "application/json";
    const string MsgPack = "application/msgpack";
    protected const string ProtoBuff = "application/x-protobuf";
    const string UrlEncoded = "application/x-www-form-urlencoded";

    public delegate void OnJsonResponseReceived(bool requestSuccessful);

    /// <summary>A reply was handled; without an error it went well.</summary>
    public delegate void OnGSModelComplete(GSError? error);

    public static string? MapDataTypeToHeader(DataType contentDataType) => contentDataType switch
    {
        DataType.JSON => Json,
        DataType.MsgPack => MsgPack,
        DataType.ProtoBuff => ProtoBuff,
        DataType.UrlEncoded => UrlEncoded,
        _ => null,
    };

    public static DataType GetContentType(Dictionary<string, string> headers)
    {
        if (!headers.TryGetValue(ContentTypeHeader, out string? type))
            return DataType.Unspecified;
        switch (type)
        {
            case MsgPack:
                return DataType.MsgPack;
            case Json or UrlEncoded or "text/html" or "text/html; charset=utf-8":
                return DataType.JSON;
        }
        if (type.StartsWith(ProtoBuff, StringComparison.Ordinal))
            return DataType.ProtoBuff;
        Debug.LogErrorFormat(1, "REQUEST DISPATCHER::GetContentType – Cannot map content type of {0} – getting {1}! Returning {2}",
            ContentTypeHeader, type, DataType.Unspecified);
        return DataType.Unspecified;
    }
}
