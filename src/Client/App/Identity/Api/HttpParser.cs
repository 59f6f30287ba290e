using System;
using System.Collections.Specialized;

namespace Halvane.Identity;

public static class HttpParser
{
    /// <summary>Reads an address, or the first line of a request. A part that says nothing is no reason to lose the others.</summary>
    public static NameValueCollection ParseQueryString(string uri)
    {
        var query = new NameValueCollection();
        if (string.IsNullOrEmpty(uri))
            return query;

        foreach (var part in uri.Split(" HTTP")[0].Split('?', 2)[^1].Split('&'))
            if (part.Split('=', 2) is [var key, var value])
                query.Add(Uri.UnescapeDataString(key.Trim()), Uri.UnescapeDataString(value.Trim()));
        return query;
    }
}
