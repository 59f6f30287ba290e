using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Files;

[Route("DELETE /files/{player}/{name}")]
internal sealed class DeleteFile(CloudFiles files, Signatures signatures) : FileStoreHandler
{
    public override Reply Answer(Call call)
    {
        signatures.Check("DELETE", NameOf(call), call.Query("expires"), call.Query("signature"));
        files.Delete(call.Path["player"], call.Path["name"]);
        return Reply.Empty;
    }
}
