using System.Collections.Generic;
using Vantro.Client.JsonDeserialization;
using Vantro.Client.Tests.Core;
using Vantro.Networking.Core;

namespace Orvex.Client.Tests.Json;

/// <summary>Base of the JSON tests: the readers are registered, and what the client logs can be asked for.</summary>
public abstract class JsonCase
{
    static JsonCase()
    {
        if (CodeGenJSONDeserializer.TypeToDeserializer.Count == 0)
            GeneratedJSONDeserializer.Init();
    }

    readonly RecordedLog log = new();

    protected List<string> Logged => log.Lines;

    protected static T Read<T>(string json)
    {
        using var view = new FullJsonIncrementalParsable(json);
        return view.ToObject<T>()!;
    }
}
