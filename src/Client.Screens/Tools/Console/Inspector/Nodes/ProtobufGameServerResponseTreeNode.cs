using Google.Protobuf.Reflection;

namespace Vantro.TrafficInspector.Protobuf;

public class ProtobufGameServerResponseTreeNode(FieldDescriptor field, ServiceResponse envelope) : ProtobufServiceResponseTreeNode<EntityGroup>(field, envelope)
{
    public override LogTreeNode ParseCarrierObject(EntityGroup carrierObject, int index) => carrierObject.Type == EntityGroup.Types.Type.Json
        ? Json(carrierObject.Group, index)
        : Message(() => GameServerProtobufParser.ParseGameServerCarrierObject(carrierObject.Type, carrierObject.Group), index);
}
