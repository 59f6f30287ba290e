using System.Collections.Generic;
using System.Linq;
using System.Net;

namespace Vantro.Networking.Core;

public static class Utils
{
    public static string GetUrlEncodedString(Dictionary<string, string> urlParameters) =>
        string.Join('&', urlParameters.Select(parameter => $"{parameter.Key}={WebUtility.UrlEncode(parameter.Value)}"));
}
