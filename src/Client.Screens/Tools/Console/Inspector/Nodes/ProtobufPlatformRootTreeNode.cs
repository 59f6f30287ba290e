using Google.Protobuf.Reflection;
using ServiceResponse = Vantro.Platform.Models.ServiceResponse;

namespace Vantro.TrafficInspector.Protobuf;

public class ProtobufPlatformRootTreeNode : ProtobufRootTreeNode
{
    readonly ServiceResponse _envelope;

    public ProtobufPlatformRootTreeNode(byte[] body) : this(ServiceResponse.Parser.ParseFrom(body))
    {
    }

    ProtobufPlatformRootTreeNode(ServiceResponse envelope) : base(envelope) => _envelope = envelope;

    public override string Data => "Platform Protobuf Root";

    public override LogTreeNode ParseCarriedObjects(FieldDescriptor field) => new ProtobufPlatformResponseTreeNode(field, _envelope);
}
