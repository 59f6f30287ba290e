using System;

namespace Vantro.Networking.Core;

/// <summary>Turns every failure of another parser into a log line and an empty result.</summary>
public sealed class ExceptionJsonParser : IJsonParser
{
    readonly IJsonParser _parser;

    public ExceptionJsonParser(IJsonParser parser) => _parser = parser;

    public void Parse<T>(string data, Action<T?> callback)
    {
        var isRead = false;
        try
        {
            _parser.Parse<T>(data, record =>
            {
                isRead = true;
                callback(record);
            });
        }
        catch (Exception exception) when (!isRead)
        {
            Debug.LogErrorFormat("Failed to parse RTC data ({0})", exception);
            callback(default);
        }
    }
}
