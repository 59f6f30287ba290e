using System.IO;
using System.Linq;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Shop;

/// <summary>Pictures of the shop, drawn in content/shop, and those of messages, news and events, painted from content/messages. The client asks for them by the quality in which it draws ("high_NAME"); one serves all.</summary>
[Route("GET /pictures/{file}")]
internal sealed class GetPicture(LocalServerOptions options) : Handler, IWithoutStore
{
    private static readonly string[] s_folders = ["shop", "messages"];

    public override Reply Answer(Call call)
    {
        var name = call.Path["file"][(call.Path["file"].IndexOf('_') + 1)..];
        var file = name.IndexOfAny(Path.GetInvalidFileNameChars()) < 0
            ? s_folders.Select(folder => new FileInfo(Path.Combine(options.ContentFolder, folder, name + ".png"))).FirstOrDefault(static file => file.Exists)
            : null;
        return file == null ? Reply.NotFound : Reply.FromFile(file);
    }
}
