namespace Vantro.Orvex.Officers;

/// <summary>A pip for each rank, lit up to the present one.</summary>
public class OfficerRankWidget : Widget<Officer>
{
    [Stored] Image[] _rankParts = [];
    [Stored] Sprite[] _rankIconSpritesOff = [];
    [Stored] Sprite[] _rankIconSpritesOn = [];

    /// <summary>Lies over the pip of the present rank.</summary>
    [Stored(Optional = true)] Transform? _newest;

    protected override int ReactiveFlags => Officer.DirtyFlagsConsts.RANK_INDEX;

    protected override void SetWidgetData()
    {
        for (var i = 0; i < _rankParts.Length; i++)
            _rankParts[i].Sprite = (i < m_context.RankIndex ? _rankIconSpritesOn : _rankIconSpritesOff)[i];
        if (_newest != null && m_context.RankIndex > 0)
            _newest.Position = _rankParts[m_context.RankIndex - 1].Transform.Position;
    }
}
