/*
 * Builds the Newtonsoft.Json contract of a record from its marked fields and properties, private
 * ones included. CreateProperties asks GetSerializableMembers for the members in output order and
 * turns each into a JsonProperty, whose name and access CreateProperty then settles. The order of
 * that list is the order in the JSON.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using System.Runtime.Serialization;
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Vantro.Client.Serialization;

/// <summary>Decides which members of a record are written as JSON: only marked ones, its own before those of the base. Enumerations travel as numbers.</summary>
sealed class RecordContractResolver : DefaultContractResolver
{
    protected override List<MemberInfo> GetSerializableMembers(Type objectType)
    {
        const BindingFlags declared = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        var members = new List<MemberInfo>();
        // Walks up type by type, since reflection on a derived type does not return the private
        // members of its bases.
        for (Type? type = objectType; type != null && type != typeof(object); type = type.BaseType)
        {
            // A name already taken by a more derived type is passed over, so it is written once.
            // Sorting by metadata token puts a type's fields before its properties and keeps the
            // order from depending on how reflection lists them.
            members.AddRange(type.GetMembers(declared)
                .Where(member => member is FieldInfo or PropertyInfo && IsMarked(member) && members.All(other => other.Name != member.Name))
                .OrderBy(member => member.MetadataToken));
        }
        return members;
    }

    /// <summary>
    /// Takes the list as it comes, without the sorting of the base class, so an Order given on an
    /// attribute does not move a member.
    /// </summary>
    protected override IList<JsonProperty> CreateProperties(Type type, MemberSerialization memberSerialization) =>
        GetSerializableMembers(type).Select(member => CreateProperty(member, MemberSerialization.OptIn)).ToList();

    protected override JsonProperty CreateProperty(MemberInfo member, MemberSerialization memberSerialization)
    {
        JsonProperty property = base.CreateProperty(member, memberSerialization);
        // The DataMember name wins over the JsonProperty name, and either keeps its case. Without
        // both, a member PlanetId is written as "planetid".
        string? name = member.GetCustomAttribute<DataMemberAttribute>()?.Name ?? member.GetCustomAttribute<JsonPropertyAttribute>()?.PropertyName;
        property.PropertyName = name ?? member.Name.ToLowerInvariant();
        // The base class ignores a DataMember whose type has no DataContract; the member was
        // already chosen, so that is undone. The next two lines likewise admit private accessors.
        property.Ignored = false;
        property.Readable = member is FieldInfo or PropertyInfo { CanRead: true };
        property.Writable = member is FieldInfo or PropertyInfo { CanWrite: true };
        return property;
    }

    /// <summary>
    /// Either mark lets a member in, and either ignore attribute keeps it out even when it is
    /// marked.
    /// </summary>
    static bool IsMarked(MemberInfo member) =>
        (member.IsDefined(typeof(DataMemberAttribute)) || member.IsDefined(typeof(JsonPropertyAttribute))) &&
        !member.IsDefined(typeof(JsonIgnoreAttribute)) && !member.IsDefined(typeof(IgnoreDataMemberAttribute));
}
