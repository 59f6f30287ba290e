/*
 * Picks the kind of table that holds a map's entries, according to the mode.
 */
using System;
using System.Collections.Generic;
using Google.Protobuf;

namespace Vantro.OrvexServer.Models;

public static class LazyMapLoaderUtils
{
    /// <summary>
    /// LazyMapLoader.Setup must come first in each mode, even None, because the shared base
    /// constructor throws without a path. An undefined mode throws too.
    /// </summary>
    public static IDictionary<U, V> CreateMap<U, V>(IDictionary<U, V> values, MessageParser<V> messageParser, LazyMapMode mode, bool allowEnumeration)
        where U : notnull where V : class, IMessage<V> => mode switch
        {
            LazyMapMode.None => new NotLazyMapLoader<U, V>(values, messageParser, allowEnumeration),
            LazyMapMode.OnDisk => new DiskLazyMapLoader<U, V>(values, messageParser, allowEnumeration),
            LazyMapMode.InMemory => new MemoryLazyMapLoader<U, V>(values, messageParser, allowEnumeration),
            _ => throw new ArgumentOutOfRangeException(mode.ToString())
        };
}
