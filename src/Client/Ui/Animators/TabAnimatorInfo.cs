/*
 * Selects a tab's page by writing its index to an integer parameter, and shows or hides the tab
 * layer through its weight. Choosing an index doesn't turn the layer on; Enabled or Weight does
 * that.
 */
namespace Vantro.Client.UI;

/// <summary>Shows the page of the chosen tab.</summary>
public struct TabAnimatorInfo
{
    public const string TabLayerName = "TabSwitcher";
    public const string SelectedTabParamName = "Tab";

    public static readonly int SelectedTabParamHash = NameHash.Of(SelectedTabParamName);

    AnimatorBinding _binding;
    AnimatorParameterInfo _tabAnimatorParam;

    public TabAnimatorInfo(Animator? animator, string customId = "")
    {
        _binding = new AnimatorBinding(animator, TabLayerName, customId);
        _tabAnimatorParam = _binding.Find(SelectedTabParamName, rebindAnimator: !string.IsNullOrEmpty(customId));
    }

    public readonly int LayerIndex => _binding.LayerIndex;

    public bool Enabled
    {
        readonly get => Weight > 0;
        set => Weight = value ? 1 : 0;
    }

    public float Weight
    {
        readonly get => _binding.Weight;
        set => _binding.Weight = value;
    }

    public int SelectedIndex
    {
        // The fallback of -1 can't be mistaken for the first tab, which a 0 could be.
        readonly get => _binding.Get(_tabAnimatorParam, -1);
        set
        {
            // An index written too early is dropped, not kept for later. The caller has to set it
            // again once the animator is initialised.
            if (_tabAnimatorParam.IsPresent && _binding.Animator.IsInitialised)
                _binding.Animator.SetParameter(_tabAnimatorParam, value);
        }
    }

    public void Rebind(Animator? animator, bool rebindAnimator)
    {
        _binding.Rebind(animator, rebindAnimator);
        _tabAnimatorParam.Rebind(animator, false);
    }

    public void Release() => Rebind(null, false);
}
