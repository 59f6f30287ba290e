/*
 * Looks up whether a language has its own text alignment, and replaces the caller's only if the
 * switch is on and the table names that language.
 */
using System;

namespace Vantro.Client.UI;

/// <summary>Languages in which a label stands at another side.</summary>
public class AlignmentSettings : SettingsAsset
{
    [Stored] bool _updateAlignment;
    [Stored] LanguageAlignmentDictionary _languageAlignmentTable = new();

    public bool OverrideAlignment(Languages language, ref TextAlignment alignment)
    {
        // On false the caller's alignment is untouched, so it can pass its usual one in.
        if (!_updateAlignment || !_languageAlignmentTable.TryGetValue(language, out var found))
            return false;

        alignment = found;
        return true;
    }

    protected override void OnLoaded() => _languageAlignmentTable.OnAfterDeserialize();
}

[Serializable]
public class LanguageAlignmentDictionary : SerializableDictionary<Languages, TextAlignment>;
