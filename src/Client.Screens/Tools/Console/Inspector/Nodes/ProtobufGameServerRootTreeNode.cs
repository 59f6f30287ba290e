using Google.Protobuf.Reflection;

namespace Vantro.TrafficInspector.Protobuf;

public class ProtobufGameServerRootTreeNode : ProtobufRootTreeNode
{
    readonly ServiceResponse _envelope;

    public ProtobufGameServerRootTreeNode(byte[] body) : this(ServiceResponse.Parser.ParseFrom(body))
    {
    }

    ProtobufGameServerRootTreeNode(ServiceResponse envelope) : base(envelope) => _envelope = envelope;

    public override string Data => "Game Server Protobuf Root";

    public override LogTreeNode ParseCarriedObjects(FieldDescriptor field) => new ProtobufGameServerResponseTreeNode(field, _envelope);
}
