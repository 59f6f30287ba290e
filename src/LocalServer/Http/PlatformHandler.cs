using System.Text.Json.Nodes;
using Google.Protobuf;
using Orvex.LocalServer.Messages.Platform;

namespace Orvex.LocalServer.Http;

/// <summary>A request of the platform family that anyone with the client's key may send.</summary>
internal abstract class PlatformHandler(Platform platform) : Handler
{
    protected Platform Platform { get; } = platform;

    public override void Admit(Call call) => Platform.CheckKey(call);

    public sealed override Reply Answer(Call call)
    {
        Platform.CheckKey(call);
        return Handle(call);
    }

    public override Reply Refuse(Call call, Refusal refusal)
    {
        // The client reads a failure from the body; only its settings requests want the real code.
        var status = call.Header("X-Suppress-Codes") == "0" ? 400 : 200;
        return Envelope(
            new JsonObject
            {
                ["msg"] = refusal.Message,
                ["err"] = new JsonObject { [refusal.Category] = new JsonArray(refusal.Message) },
                ["type"] = refusal.Category,
                ["error"] = refusal.Message,
            },
            refusal.Code,
            status) with
        {
            Status = status,
        };
    }

    protected abstract Reply Handle(Call call);

    /// <summary>A success with the given members.</summary>
    protected Reply Success(JsonObject? members = null, int httpCode = 200) => Envelope(members ?? [], 200, httpCode);

    /// <summary>A success with one typed record.</summary>
    protected static Reply Record(EntityGroup.Types.Type type, IMessage record) => Reply.Protobuf(new ServiceResponse
    {
        EntityGroups = { new EntityGroup { Type = type, Group = record.ToByteString() } },
    });

    private Reply Envelope(JsonObject members, int code, int httpCode)
    {
        var envelope = new JsonObject
        {
            ["date"] = WireTime.Write(Platform.Clock.Now),
            ["version"] = "1",
            ["code"] = code,
            ["http_code"] = httpCode,
        };
        foreach (var (name, value) in members)
        {
            envelope[name] = value?.DeepClone();
        }

        return Reply.Json(envelope);
    }
}
