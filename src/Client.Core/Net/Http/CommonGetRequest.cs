/*
 * Makes GET requests whose parameters become the query of the URL. The full URL is built when
 * first read and then kept; the web request and the hash code both use it. So adding a parameter
 * changes the hash, and shouldn't happen while the request is a key in a set or dictionary.
 */
using System.Collections.Generic;
using System.Text;

namespace Vantro.Networking.Core;

public abstract class CommonGetRequest : HttpRequest
{
    string? _cachedUrl;

    protected CommonGetRequest(string url, string path, string? rawPath) : base(url, path, rawPath, RequestMethod.Get)
    {
    }

    /// <summary>The query, in the order in which its keys came. The values are escaped already.</summary>
    public OrderedDictionary<string, string>? Params { get; set; }

    public override string MethodVerb => "GET";

    public string UrlWithParams => _cachedUrl ??= WithParams();

    public void AddParam(string key, string value)
    {
        Params ??= new OrderedDictionary<string, string>();
        Params[key] = value;
        // Without this, a URL that was read earlier would be used again, lacking the new
        // parameter.
        _cachedUrl = null;
    }

    public override WebRequest CreateWebRequest()
    {
        WebRequest request = base.CreateWebRequest();
        request.Url = UrlWithParams;
        request.DownloadHandler = new BufferPoolDownloadHandler();
        return request;
    }

    public override bool Equals(object? obj) => IsSameAs(obj as CommonGetRequest);

    public override int GetHashCode() => HashOf(UrlWithParams);

    string WithParams()
    {
        if (Params is not { Count: > 0 })
            return URL;
        var url = new StringBuilder(URL);
        // Only the first pair gets '?': a=1 and b=2 give "?a=1&b=2" after the URL.
        char separator = '?';
        foreach (KeyValuePair<string, string> param in Params)
        {
            url.Append(separator).Append(param.Key).Append('=').Append(param.Value);
            separator = '&';
        }
        return url.ToString();
    }
}
