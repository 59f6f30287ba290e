/*
 * Looks up attributes by reflection; the generic and the DataMember lookups both end in the
 * GetAttribute that takes a Type.
 */
using System;
using System.Reflection;
using System.Runtime.Serialization;

namespace Vantro.Client.Core;

public static class SerializationReflectionHelpers
{
    /// <summary>The first attribute of the type, those of bases included; null without one.</summary>
    public static Attribute? GetAttribute(MemberInfo member, Type attributeType)
    {
        // The plural call returns an array even for repeated attributes, where the singular
        // GetCustomAttribute would throw on more than one match.
        var attributes = Attribute.GetCustomAttributes(member, attributeType);
        return attributes.Length > 0 ? attributes[0] : null;
    }

    public static TAttribute? GetAttribute<TAttribute>(MemberInfo member) where TAttribute : Attribute =>
        (TAttribute?)GetAttribute(member, typeof(TAttribute));

    public static DataMemberAttribute? GetDataMemberAttribute(MemberInfo member) => GetAttribute<DataMemberAttribute>(member);
}
