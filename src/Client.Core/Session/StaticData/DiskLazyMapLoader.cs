using System;
using System.Collections.Generic;
using System.IO;
using Google.Protobuf;

namespace Vantro.OrvexServer.Models;

/// <summary>Keeps each entry in a file of its own. Files of entries that are gone stay, and are never read.</summary>
public class DiskLazyMapLoader<U, V> : LazyMapLoader<U, V> where U : notnull where V : class, IMessage<V>
{
    public DiskLazyMapLoader(IDictionary<U, V> values, MessageParser<V> messageParser, bool allowEnumeration)
        : base(messageParser, allowEnumeration)
    {
        Directory.CreateDirectory(Folder);
        foreach (var (key, value) in values)
        {
            using var file = new FileStream(GetFilePath(key), FileMode.Create, FileAccess.Write, FileShare.None);
            value.WriteTo(file);
            _keys.Add(key);
        }
    }

    static string Folder => $"{PersistentPath}/{typeof(V).Name}";

    /// <summary>Whatever a key says, it names a file in this folder.</summary>
    public string GetFilePath(U key) =>
        $"{Folder}/{Uri.EscapeDataString(FormattableString.Invariant($"{key}")).Replace(".", "%2E")}";

    protected override V GetValue(U key) => _messageParser.ParseFrom(File.ReadAllBytes(GetFilePath(key)));
}
