using System;

namespace Vantro.Orvex.Inventories;

/// <summary>The grade of a thing, as a number. Hides itself when it has none.</summary>
[Serializable]
public class GradeElement
{
    [Stored] SceneObject _container = null!;
    [Stored] TextLocalizer _targetText = null!;

    LocaleTextContext? _cachedLocale;

    /// <param name="grade">Null hides it.</param>
    public void SetGradeValue(IProgressData? grade, ResourceSubtype resourceSubtype)
    {
        var isShown = grade is { CurrentValue: not 0 };
        _container.SetActive(isShown);
        if (!isShown)
            return;

        _cachedLocale = InventoryItemLocaleSettings.SharedSettings.CopyGradeContext(_cachedLocale, resourceSubtype);
        _cachedLocale.TextParameters = [(int)Math.Round(grade!.CurrentValue, MidpointRounding.ToEven)];
        _targetText.SetContext(_cachedLocale);
    }

    public void ForceRefresh() => _targetText.RefreshAppearance();
}
