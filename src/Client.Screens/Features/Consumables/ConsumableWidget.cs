namespace Vantro.Orvex.Consumables;

/// <summary>A boost with its picture, its name and what it does.</summary>
public class ConsumableWidget : Widget<ConsumableSpec>
{
    const string _consumableIconIdentifier = "consumable/icon_{0}";
    static readonly int RarityParameter = NameHash.Of("Rarity");

    [Stored(Optional = true)] Animator? _animator;
    [Stored] TextLocalizer _name;
    [Stored(Optional = true)] TextLocalizer? _description;
    [Stored(Optional = true)] ImageSelector? _icon;
    [Stored(Optional = true)] GradeElement? _gradeElement;

    protected override void OnDidBindContext()
    {
        var values = ConsumableManager.ValuesOf(m_context);
        foreach (var text in (TextLocalizer?[])[_name, _description])
        {
            if (text == null)
                continue;
            text.SetIdentifierParams(m_context.IdRefs.LocaId);
            text.SetTextParameters(values);
        }

        if (_icon != null)
            _icon.Identifier = string.Format(_consumableIconIdentifier, m_context.IdRefs.ArtId);
    }

    protected override void SetWidgetData()
    {
        if (_animator != null)
            _animator.SetIntegerSafe(RarityParameter, (int)((RarityState)m_context.Rarity).Value);
        _gradeElement?.SetGradeValue(m_context.ConsumableGrade, ResourceSubtype.None);
    }

    protected override void ClearWidgetData() => _gradeElement?.SetGradeValue(null, ResourceSubtype.None);
}
