using System.Collections.Generic;

namespace Orvex.Build.Readers;

/// <summary>A fixed vocabulary that records refer to by key or number.</summary>
sealed record DataEnumType(string Namespace, string Name, bool Hashed, bool HasMask, List<DataEnumMember> Members)
{
    public string Write() => $"namespace {Namespace} {{\n{DataEnumText.Write(Name, Hashed, Members, HasMask)}}}\n";
}
