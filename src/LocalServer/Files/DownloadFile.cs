using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Files;

[Route("GET /files/{player}/{name}")]
internal sealed class DownloadFile(CloudFiles files, Signatures signatures) : FileStoreHandler
{
    public override Reply Answer(Call call)
    {
        signatures.Check("GET", NameOf(call), call.Query("expires"), call.Query("signature"));
        return files.Read(call.Path["player"], call.Path["name"]) is { } data
            ? new Reply(200, "application/octet-stream", data).Cached()
            : throw new Refusal(404, "NoSuchKey", "The specified key does not exist.");
    }
}
