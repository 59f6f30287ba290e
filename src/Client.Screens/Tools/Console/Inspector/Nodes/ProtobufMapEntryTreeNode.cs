namespace Vantro.TrafficInspector.Protobuf;

public class ProtobufMapEntryTreeNode(object key, object? value) : LogTreeNode
{
    public override string Data { get; } = $"{ProtobufText.Of(key)} : {ProtobufText.Of(key, value)}";
}
