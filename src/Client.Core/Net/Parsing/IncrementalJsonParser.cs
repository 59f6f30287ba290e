/*
 * Reads the text through the incremental view on the calling thread, and runs the callback before
 * Parse returns.
 */
using System;

namespace Vantro.Networking.Core;

public sealed class IncrementalJsonParser : IJsonParser
{
    public void Parse<T>(string data, Action<T?> callback)
    {
        using var view = new FullJsonIncrementalParsable(data);
        callback(view.ToObject<T>());
    }
}
