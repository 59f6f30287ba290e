using System.IO;
using System.Linq;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Bundles;

/// <summary>
/// An asset bundle from the content build. One build serves every platform name; a folder named after a version holds that version's own bundles.
/// </summary>
[Route("GET /bundles/{version}/{platform}/{bundle...}")]
internal sealed class GetBundle(LocalServerOptions options) : Handler
{
    private readonly string _folder = Path.Combine(options.ContentFolder, "bundles");

    public override Reply Answer(Call call)
    {
        var segments = call.Path["bundle"].Split('/').Append(call.Path["version"]);
        if (segments.Any(segment => segment is "." or ".." || segment.IndexOfAny(Path.GetInvalidFileNameChars()) >= 0))
        {
            return Reply.NotFound;
        }

        var ofVersion = Path.Combine(_folder, call.Path["version"], call.Path["bundle"]);
        var file = new FileInfo(File.Exists(ofVersion) ? ofVersion : Path.Combine(_folder, call.Path["bundle"]));
        return file.Exists ? Reply.FromFile(file) : Reply.NotFound;
    }
}
