using System;
using System.Collections.Generic;
using Vantro.Client.JsonDeserialization;
using Vantro.Log;
using Vantro.Networking.Core;

namespace Orvex.Client.Tests.Json;

/// <summary>Base of the JSON tests: the readers are registered, and what the client logs can be asked for.</summary>
public abstract class JsonCase : IDisposable
{
    static JsonCase() => GeneratedJSONDeserializer.Init();

    readonly RecordingLogger logger = new();

    protected JsonCase() => Debug.Current = logger;

    protected List<string> Logged => logger.Messages;

    protected static T Read<T>(string json)
    {
        using var view = new FullJsonIncrementalParsable(json);
        return view.ToObject<T>();
    }

    public void Dispose() => Debug.Current = null;

    sealed class RecordingLogger : ILogger
    {
        public List<string> Messages { get; } = new();

        public void Log(string message, int logGroup, LogLevel logLevel, object context, object[] args) =>
            Messages.Add(args.Length == 0 ? message : string.Format(message, args));

        public void Log(Exception exception, int logGroup, object context) => Messages.Add(exception.ToString());
    }
}
