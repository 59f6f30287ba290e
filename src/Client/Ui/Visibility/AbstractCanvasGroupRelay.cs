namespace Vantro.Client.UI;

/// <summary>Lets two animations fade and lock one group of elements: each writes to a relay of its own, and the group shows both together.</summary>
public abstract class AbstractCanvasGroupRelay : Behaviour
{
    [Stored] float _alpha = 1;
    [Stored] bool _interctable = true;
    [Stored] bool _blocksRaycasts = true;
    [Stored] bool _ignoreParentGroups;
    [Stored] CanvasGroup _targetGroup;
    [Stored] AbstractCanvasGroupRelay _sibling;

    public float alpha { get => _alpha; set => _alpha = value; }
    public bool interctable { get => _interctable; set => _interctable = value; }
    public bool blocksRaycasts { get => _blocksRaycasts; set => _blocksRaycasts = value; }
    public bool ignoreParentGroups { get => _ignoreParentGroups; set => _ignoreParentGroups = value; }

    protected override void OnAnimated()
    {
        _targetGroup.Alpha = _alpha * _sibling._alpha;
        _targetGroup.Interactable = _interctable && _sibling._interctable;
        _targetGroup.BlocksRaycasts = _blocksRaycasts && _sibling._blocksRaycasts;
        _targetGroup.IgnoreParentGroups = _ignoreParentGroups && _sibling._ignoreParentGroups;
    }
}
