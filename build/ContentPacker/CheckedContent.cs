using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker;

/// <summary>What checks look at: all files, all texts, and every component and value that the files ask for.</summary>
public sealed record CheckedContent(
    ContentTree Tree, ContentLoader Loader, TextBook Texts, IReadOnlyList<AuthoredValue> Values, IReadOnlyList<AuthoredComponent> Components,
    string SourceFolder, ClientCode Code)
{
    public IReadOnlyList<(string File, string Text)> ClientCode => Code.Files;

    /// <summary>The values that name something, by a mark on their field or on its type.</summary>
    public IEnumerable<(AuthoredValue Value, TMark Mark, string Id)> Naming<TMark>() where TMark : Attribute
    {
        foreach (var value in Values)
        {
            var onField = Marks<TMark>.On(value.Field);
            // A type's value is told as the file says it; a field may have got its own later, as a template's parameter.
            string ids = onField != null ? value.Field.GetValue(value.Owner)?.ToString() ?? "" : value.Text;
            var type = value.Field.FieldType;
            bool isList = type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>);
            if ((onField ?? Marks<TMark>.On(isList ? type.GetGenericArguments()[0] : type)) is not { } mark)
                continue;
            foreach (string id in isList ? ids.Split(' ') : [ids])
            {
                if (id is not ("" or "-"))
                    yield return (value, mark, id);
            }
        }
    }

    /// <summary>The texts that files name.</summary>
    public IEnumerable<(AuthoredValue Value, string Category, string Key)> NamedTexts() => Naming<TextIdAttribute>().Concat(NamedByComponent()).Select(text =>
    {
        var (value, mark, id) = text;
        if (mark.CategoryField != "")
            return (value, CategoryOf(value, mark.CategoryField), id);
        int end = id.IndexOf('/');
        return (value, end < 0 ? "" : id[..end], id[(end + 1)..]);
    });

    private IEnumerable<(AuthoredValue Value, TextIdAttribute Mark, string Id)> NamedByComponent() =>
        from value in Values
        where Marks<TextIdAttribute>.On(value.Field) == null && Marks<TextIdAttribute>.On(value.Owner.GetType()) != null
        let mark = TextIdAttribute.Of(value.Owner.GetType(), value.Field)
        where mark != null && value.Field.GetValue(value.Owner) is string { Length: > 0 }
        select (value, mark, (string)value.Field.GetValue(value.Owner)!);

    private static string CategoryOf(AuthoredValue value, string field)
    {
        for (var type = value.Owner.GetType(); type != null; type = type.BaseType)
        {
            if (type.GetField(field, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic) is { } found)
                return found.GetValue(value.Owner)?.ToString() ?? "";
        }
        throw new MissingFieldException(value.Owner.GetType().Name, field);
    }

    /// <summary>There are many more values than fields, and reading a mark takes long.</summary>
    private static class Marks<TMark> where TMark : Attribute
    {
        private static readonly ConcurrentDictionary<MemberInfo, TMark?> s_known = [];

        public static TMark? On(MemberInfo member) => s_known.GetOrAdd(member, static member => member.GetCustomAttribute<TMark>());
    }
}
