using System.Collections.Generic;
using System.Linq;
using Google.Protobuf;
using Google.Protobuf.Reflection;

namespace Vantro.TrafficInspector.Protobuf;

/// <summary>The envelope in which a server sends its records.</summary>
public abstract class ProtobufRootTreeNode(IMessage envelope) : LogTreeNode
{
    protected const int EntityGroupsFieldNumber = 1;
    protected const int PlayerEntityGroupsFieldNumber = 2;

    public override bool IsLeafNode => false;

    public override List<LogTreeNode> ParseChildren() => GetFieldDescriptors()
        .Where(field => field.Accessor.GetValue(envelope) != null)
        .Select(field => field.FieldNumber is EntityGroupsFieldNumber or PlayerEntityGroupsFieldNumber ? ParseCarriedObjects(field) : new ProtobufPlainFieldTreeNode(field, envelope))
        .ToList();

    public virtual IList<FieldDescriptor> GetFieldDescriptors() => envelope.Descriptor.Fields.InFieldNumberOrder();

    public abstract LogTreeNode ParseCarriedObjects(FieldDescriptor field);
}
