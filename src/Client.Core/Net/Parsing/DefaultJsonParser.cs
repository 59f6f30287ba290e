/*
 * Parses the text whole on the calling thread, and runs the callback before Parse returns.
 */
using System;

namespace Vantro.Networking.Core;

public sealed class DefaultJsonParser : IJsonParser
{
    public void Parse<T>(string data, Action<T?> callback)
    {
        using var view = new FullJsonNetParsable(data);
        callback(view.ToObject<T>());
    }
}
