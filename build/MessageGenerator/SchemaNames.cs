using Google.Protobuf.Reflection;

namespace Orvex.Build.Messages;

static class SchemaNames
{
    /// <summary>A top-level type as the compiler writes it. Files without a namespace have theirs outside of any.</summary>
    public static string ClassName(this FileDescriptorProto file, string type) =>
        string.IsNullOrEmpty(file.Options?.CsharpNamespace) ? "global::" + type : $"global::{file.Options.CsharpNamespace}.{type}";
}
