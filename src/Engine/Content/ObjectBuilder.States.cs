/*
 * Reads the attributes of a switch whose states may have names instead of numbers. TryReadOfSwitch
 * checks the enumeration's name through IsEnumeration, turns a start or case state into its number
 * through ValueReader, and leaves other fields to TryRead.
 */
using System.Linq;
using System.Reflection;
using System.Xml.Linq;

namespace Vantro.Engine.Content;

/// <summary>The states of a switch: numbers, or the members of the enumeration that its layer names.</summary>
internal sealed partial class ObjectBuilder
{
    private bool TryReadOfSwitch(FieldInfo field, string text, XObject place, SceneObject? own, out object? value)
    {
        if (field.Name == nameof(SwitchLayer.Enum))
        {
            value = text;
            return AuthoredValue.SaysNone(text) || IsEnumeration(text, place);
        }

        var isStart = field.Name == nameof(SwitchLayer.Default);
        // Without an enumeration the field's own type decides. The search for the layer begins at
        // the element that bears the attribute, so a layer's own start and the value of a case
        // within it use the same enumeration.
        if (!isStart && field.Name != nameof(SwitchCase.Value)
            || (string?)place.Parent!.AncestorsAndSelf(nameof(SwitchLayer)).FirstOrDefault()?.Attribute(nameof(SwitchLayer.Enum)) is not { } name || AuthoredValue.SaysNone(name))
        {
            return TryRead(field.FieldType, text, place, own, out value);
        }

        value = null;
        if (loader.Types.Enumerations(name) is not [var states])
        {
            // Told where the name stands.
            return false;
        }

        // A switch may start with what is none of its states.
        if (ValueReader.TryReadMember(states, text, orOther: isStart, out value))
        {
            return true;
        }

        // On failure TryReadMember puts its message in value, so the cast to string holds.
        Fault(place, ContentError.WrongValue, (string)value);
        return false;
    }

    private bool IsEnumeration(string name, XObject place)
    {
        var found = loader.Types.Enumerations(name);
        if (found.Count != 1)
        {
            Fault(place, ContentError.MissingReference, found.Count > 1
                ? $"Several enumerations are called '{name}'. Write {string.Join(" or ", found.Select(ContentTypes.FullNameOf))}."
                : $"There is no enumeration '{name}'.{Spelling.Hint(name, loader.Types.EnumerationNames)}");
        }

        return found.Count == 1;
    }
}
