namespace Halvane.Identity;

public enum HttpVerb
{
    Get, Post, Put, Delete
}

public static class HttpVerbExtensions
{
    public static string GetWebRequestMethodName(this HttpVerb verb) => verb switch
    {
        HttpVerb.Post => "POST",
        HttpVerb.Put => "PUT",
        HttpVerb.Delete => "DELETE",
        _ => "GET",
    };
}
