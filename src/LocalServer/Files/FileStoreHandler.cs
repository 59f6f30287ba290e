using System.Xml.Linq;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Files;

/// <summary>The object store behind the signed links. It tells its errors as XML.</summary>
internal abstract class FileStoreHandler : Handler
{
    public sealed override Reply Refuse(Call call, Refusal refusal) => Reply.Text(
        new XElement("Error", new XElement("Code", refusal.Category), new XElement("Message", refusal.Message)).ToString(),
        "application/xml",
        refusal.Code);

    protected static string NameOf(Call call) => call.Path["player"] + "/" + call.Path["name"];
}
