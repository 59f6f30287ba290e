namespace Vantro.Orvex.Officers;

/// <summary>A pip for each rank, lit up to the present one.</summary>
public class OfficerRankWidget : Widget<Officer>
{
    [Stored] Image[] _rankParts = [];
    [Stored] Sprite[] _rankIconSpritesOff = [];
    [Stored] Sprite[] _rankIconSpritesOn = [];

    protected override int ReactiveFlags => Officer.DirtyFlagsConsts.RANK_INDEX;

    protected override void SetWidgetData()
    {
        for (var i = 0; i < _rankParts.Length; i++)
            _rankParts[i].Sprite = (i < m_context.RankIndex ? _rankIconSpritesOn : _rankIconSpritesOff)[i];
    }
}
