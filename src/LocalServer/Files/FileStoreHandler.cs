using System.Xml.Linq;
using Orvex.LocalServer.Http;

namespace Orvex.LocalServer.Files;

/// <summary>The object store behind the signed links. It tells its errors as XML.</summary>
internal abstract class FileStoreHandler : Handler
{
    /// <summary>The signed link knows no session, but whose file it is.</summary>
    public override string SessionOf(Call call) => RowOf(call.Path["player"]);

    public sealed override Reply Refuse(Call call, Refusal refusal) => Reply.Text(
        new XElement("Error", new XElement("Code", refusal.Category), new XElement("Message", refusal.Message)).ToString(),
        "application/xml",
        refusal.Code);

    protected static string RowOf(string player) => "files/" + player;

    protected static string NameOf(Call call) => call.Path["player"] + "/" + call.Path["name"];
}
