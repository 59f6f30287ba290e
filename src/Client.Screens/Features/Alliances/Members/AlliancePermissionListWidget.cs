namespace Vantro.Orvex.Alliances;

/// <summary>A permission and the ranks that have it.</summary>
public class AlliancePermissionListWidget : Widget<AlliancePermissionListWidgetContext>
{
    [Stored] TextLocalizer _titleLocalizer;
    [Stored(Optional = true)] TextLocalizer? _descriptionLocalizer;

    /// <summary>One for each rank, the leader's first.</summary>
    [Stored] Toggle[] _toggles = [];

    protected override void SetWidgetData()
    {
        foreach (var text in new[] { _titleLocalizer, _descriptionLocalizer })
        {
            if (text != null)
                text.SetIdentifierParams((int)m_context.permission);
        }

        for (var level = 0; level < _toggles.Length; level++)
            SetToggle(level, m_context.Ranks.Contains(level));
    }

    void SetToggle(int id, bool value)
    {
        if (_toggles[id] != null)
            _toggles[id].IsOn = value;
    }
}
