namespace Vantro.Client.UI;

/// <summary>A list of tabs. The animator shows the page of the chosen one.</summary>
public class TabBar : SelectableList
{
    /// <summary>Tabs that are there from the start.</summary>
    [Stored] GenericButtonContext[] _defaultOptions = [];
    [Stored(Optional = true)] Animator? _targetAnimator;

    /// <summary>The prefix of its layer and parameter, when several bars share an animator.</summary>
    [Stored] string _customId = "";
    [Stored(Optional = true)] CanvasGroup? _canvasGroup;

    TabAnimatorInfo _tabAnimatorInfo;

    public bool Interactable
    {
        get => _canvasGroup == null || _canvasGroup.Interactable;
        set
        {
            if (_canvasGroup != null)
                _canvasGroup.Interactable = value;
            _tabAnimatorInfo.Enabled = value;
        }
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        if (_defaultOptions.Length > 0)
            ClearAndGenerateContents(this, _defaultOptions);
        _tabAnimatorInfo = new TabAnimatorInfo(_targetAnimator, _customId);

        // Somebody may have chosen before the animator was found.
        _tabAnimatorInfo.SelectedIndex = SelectedIndex;
    }

    public override bool SelectElement(int index)
    {
        var selected = base.SelectElement(index);
        _tabAnimatorInfo.SelectedIndex = SelectedIndex;
        return selected;
    }

    public void RefreshAppearance()
    {
        foreach (var handler in SceneObject.GetComponentsInChildren<IRefreshHandler>())
            handler.RefreshAppearance();
    }
}
