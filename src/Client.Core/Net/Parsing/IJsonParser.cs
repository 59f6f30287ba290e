using System;

namespace Vantro.Networking.Core;

/// <summary>Turns the text of a push into a record. The callback runs once.</summary>
public interface IJsonParser
{
    void Parse<T>(string data, Action<T?> callback);
}
