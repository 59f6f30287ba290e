using System;

namespace Vantro.Networking.Core;

/// <summary>Reads on a worker and hands the record over on the main thread, in a later frame; without a host it reads at once.</summary>
public sealed class AsyncJsonParser : IJsonParser
{
    readonly ICoroutine? _starter;
    readonly bool _incrementalJsonParsing;

    public AsyncJsonParser(ICoroutine? starter, bool incrementalJsonParsing)
    {
        _starter = starter;
        _incrementalJsonParsing = incrementalJsonParsing;
    }

    /// <summary>A text that cannot be read is logged and gives an empty result.</summary>
    public void Parse<T>(string data, Action<T?> callback)
    {
        if (_starter == null)
        {
            callback(ParseSync<T>(data, _incrementalJsonParsing));
            return;
        }
        var thread = new VantroThread
        {
            ThreadName = "Push of " + typeof(T).Name,
            OnDoWork = (object? _, ref object? record) => record = ParseSync<T>(data, _incrementalJsonParsing),
            OnCompleteByCallerContext = record => callback(record is T read ? read : default),
        };
        thread.DoWorkAsync(null, _starter);
    }

    public static T? ParseSync<T>(string data, bool incrementalJsonParsing)
    {
        using IParsable view = incrementalJsonParsing ? new FullJsonIncrementalParsable(data) : new FullJsonNetParsable(data);
        return view.ToObject<T>();
    }
}
