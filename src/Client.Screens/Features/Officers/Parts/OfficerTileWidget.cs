namespace Vantro.Orvex.Officers;

/// <param name="officer">Null for an empty seat.</param>
public class OfficerTileWidgetContext(Officer? officer, OfficerTileWidget.SynergySide synergySide)
{
    public Officer? Officer => officer;
    public OfficerTileWidget.SynergySide SynergySide => synergySide;
}

/// <summary>A seat of the bridge, whose animator plays who sits there and with whom they get on.</summary>
public class OfficerTileWidget : Widget<OfficerTileWidgetContext>
{
    static readonly int Empty = NameHash.Of("Empty"), Occupied = NameHash.Of("Occupied");

    [Stored] Animator _animator;
    [Stored] ImageSelector _officerPicture;
    [Stored] TextLocalizer _levelLocaliser;

    public enum SynergySide
    {
        NotInSynergy, InLeftSynergy, InRightSynergy, InSynergy
    }

    protected override void SetWidgetData()
    {
        if (m_context.Officer is not { } officer)
        {
            _animator.SetTriggerSafe(Empty);
            return;
        }

        _animator.SetTriggerSafe(Occupied);
        _animator.SetTriggerSafe(NameHash.Of(officer.Spec.Rarity is Rarity.Epic or Rarity.Rare or Rarity.Uncommon ? officer.Spec.Rarity.ToString() : nameof(Rarity.Common)));
        _animator.SetTriggerSafe(NameHash.Of(m_context.SynergySide.ToString()));
        _officerPicture.SetIdentifierParams(officer.Spec.IdRefs.ArtId);
        _levelLocaliser.SetTextParameters(officer.Level);
    }
}
