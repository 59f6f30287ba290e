/*
 * Asks the server to delete something; HttpRequest puts MethodVerb into the web request.
 */
namespace Vantro.Networking.Core;

public class DeleteRequest : HttpRequest
{
    public DeleteRequest(string url, string path, string? rawPath) : base(url, path, rawPath, RequestMethod.Delete)
    {
    }

    public override string MethodVerb => "DELETE";
}
