/*
 * Checks the text that the traffic inspector's trees give for JSON and for protobuf records. A
 * tree is made from the raw content, and Copy lets its root write itself and all below it, one tab
 * deeper for each level.
 */
using System.Text;
using Google.Protobuf;
using Vantro.Client.Tests.Core;
using Vantro.Client.TrafficInspector;
using Vantro.OrvexServer.Models;
using Vantro.TrafficInspector.JSON;
using Vantro.TrafficInspector.Protobuf;
using Xunit;

namespace Vantro.Client.Tests.Tools;

public sealed class TrafficTreeTests : EngineTest
{
    /// <summary>
    /// Secrets are masked by the name they stand under: the nameless entry of "tokens" is hidden
    /// because of its list. In a link only the token's value is replaced, and "a=1" stays readable.
    /// </summary>
    [Theory]
    [InlineData("""{"a":"b"}""", "(Dictionary) \n\t(String) a : b\n")]
    [InlineData("""[1,2.5,true,null,{"x":null}]""", "(List) \n\t(Long) 1\n\t(Double) 2.5\n\t(Bool) True\n\t(Unknown) null\n\t(Dictionary) \n\t\t(Unknown) x : null\n")]
    [InlineData("""{"session_id":"s1","extra":{"device_password":"p1"},"tokens":["t1"],"link":"https://x/?token=t2&a=1"}""",
        "(Dictionary) \n\t(String) session_id : ***\n\t(Dictionary) extra\n\t\t(String) device_password : ***\n\t(List) tokens\n\t\t(String) ***\n\t(String) link : https://x/?token=***&a=1\n")]
    public void JsonUnfoldsWithoutItsSecrets(string json, string lines) => Assert.Equal(lines, Copy(new JsonTreeNode(json, null)));

    [Fact]
    public void RecordsUnfoldAndADamagedOneLeavesTheOthers()
    {
        var envelope = new ServiceResponse { UserId = "u" };
        envelope.EntityGroups.Add(new EntityGroup { Type = EntityGroup.Types.Type.Json, Group = ByteString.CopyFromUtf8("{}") });
        // The byte 0xFF announces a further byte that doesn't come, so this group can't be read.
        // It must keep its place as number 1 between the others.
        envelope.EntityGroups.Add(new EntityGroup { Type = EntityGroup.Types.Type.Jobs, Group = ByteString.CopyFrom(0xFF) });
        // No bytes are a valid protobuf message with nothing set, so this one is named and not
        // damaged.
        envelope.EntityGroups.Add(new EntityGroup { Type = EntityGroup.Types.Type.ArmadaAttackUserList });
        var lines = Copy(new ProtobufGameServerRootTreeNode(envelope.ToByteArray()));
        Assert.StartsWith("Game Server Protobuf Root\n\t1 - (ServiceResponse) ServiceResponse.entity_groups\n\t\t0 - JSON (Dictionary) \n\t\t1 - Damaged ", lines);
        Assert.Contains("\n\t\t2 - (Message) ArmadaAttackListResponse\n", lines);
        Assert.Contains("\n\t4 - (String) ServiceResponse.user_id : u\n", lines);
    }

    static string Copy(LogTreeNode node)
    {
        var text = new StringBuilder();
        node.CopyRecursive(text, 0);
        // Makes the line ends the same on each system, as the expected texts have only "\n".
        return text.ToString().ReplaceLineEndings("\n");
    }
}
