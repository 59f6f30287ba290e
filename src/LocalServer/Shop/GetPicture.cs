using System.IO;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Shop;

/// <summary>Pictures of the shop, drawn in content/shop. The client asks for them by the quality in which it draws ("high_NAME"); one serves all.</summary>
[Route("GET /pictures/{file}")]
internal sealed class GetPicture(LocalServerOptions options) : Handler
{
    public override Reply Answer(Call call)
    {
        var name = call.Path["file"][(call.Path["file"].IndexOf('_') + 1)..];
        var file = new FileInfo(Path.Combine(options.ContentFolder, "shop", name + ".png"));
        return name.IndexOfAny(Path.GetInvalidFileNameChars()) < 0 && file.Exists ? Reply.FromFile(file) : Reply.NotFound;
    }
}
