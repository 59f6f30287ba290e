using System;
using System.Linq;
using System.Reflection;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker.Checks;

/// <summary>"-" is for what code can do without: a field whose type has a question mark. Code reads all others unasked, and would fail only once somebody gets there.</summary>
internal sealed class NoneCheck : IContentCheck
{
    public void Check(CheckedContent content, Action<ContentFault> report)
    {
        var nullability = new NullabilityInfoContext();
        foreach (var (file, place, owner, field, text) in content.Values.Where(static value => AuthoredValue.SaysNone(value.Text) && value.Field.GetValue(value.Owner) == null))
        {
            if (nullability.Create(field).ReadState == NullabilityState.NotNull)
                report(ContentFault.At(file.Path, place, ContentError.BrokenRule,
                    $"{owner.GetType().Name} can't do without '{field.Name.TrimStart('_')}'. Name it, or make it a {field.FieldType.Name}? in the class."));
        }
    }
}
