using System.IO;
using System.Linq;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Assets;

/// <summary>
/// An asset bundle from the content build. One build serves every platform name; a folder named after a version holds that version's own
/// bundles. What ships with the game lies in its own folder and is served from there.
/// </summary>
[Route("GET /bundles/{version}/{platform}/{bundle...}")]
internal sealed class GetBundle(LocalServerOptions options) : Handler, IWithoutStore
{
    public override Reply Answer(Call call)
    {
        var segments = call.Path["bundle"].Split('/').Append(call.Path["version"]);
        if (segments.Any(segment => segment is "." or ".." || segment.IndexOfAny(Path.GetInvalidFileNameChars()) >= 0))
        {
            return Reply.NotFound;
        }

        string[] places =
        [
            Path.Combine("bundles", call.Path["version"], call.Path["bundle"]),
            Path.Combine("bundles", call.Path["bundle"]),
            Path.Combine("Pre-Bundles", call.Path["bundle"] + ".bundle"),
        ];
        var file = places.Select(place => new FileInfo(Path.Combine(options.ContentFolder, place))).FirstOrDefault(file => file.Exists);
        return file is null ? Reply.NotFound : Reply.FromFile(file);
    }
}
