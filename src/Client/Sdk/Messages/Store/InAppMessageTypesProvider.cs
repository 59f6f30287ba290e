/*
 * Holds the supported types in two forms made once at construction: a set by which the
 * deserializer filters, and a JSON array text that goes into the server request.
 */
using System.Collections.Generic;
using System.Linq;

namespace Halvane.InAppMessaging.Provider;

/// <summary>What the game can show.</summary>
public class InAppMessageTypesProvider(params InAppMessageType[] types) : IInAppMessageTypesProvider
{
    readonly HashSet<InAppMessageType> _supportedTypes = [.. types];
    readonly string _supportedTypesJSON = $"[{string.Join(", ", types.Select(static type => $"\"{type}\""))}]";

    public HashSet<InAppMessageType> GetSupportedTypes() => _supportedTypes;
    public string SupportedTypes() => _supportedTypesJSON;
}
