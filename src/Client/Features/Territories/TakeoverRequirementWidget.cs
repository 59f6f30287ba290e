using Vantro.Client.Animation;
using Vantro.Client.UI;
using Vantro.Engine;

namespace Vantro.Orvex.TerritoryCapture;

/// <summary>A line that says what is needed, and whether it is so. A price shows beside what there is.</summary>
public class TakeoverRequirementWidget : Widget<TakeoverRequirementContext>
{
    static readonly int TypeHash = NameHash.Of("Type");
    static readonly int RequirementCompleteHash = NameHash.Of("RequirementComplete");

    // "Type" of the animator.
    const int Words = 0;
    const int Price = 3;

    [Stored] Animator _animator = null!;

    /// <summary>Gets the type as a part of its text's name.</summary>
    [Stored] TextLocalizer _mainTextLocalizer = null!;
    [Stored] ResourceCostWidget _costWidget = null!;

    protected override void SetWidgetData()
    {
        SceneObject.SetActive(m_context.RequirementType != TakeoverRequirementType.None);
        _costWidget.Present(m_provider, m_context.ResourceCostData);
        _mainTextLocalizer.SetIdentifierParams((int)m_context.RequirementType);
        _animator.SetIntegerSafe(TypeHash, m_context.ResourceCostData == null ? Words : Price);
        _animator.SetBoolSafe(RequirementCompleteHash, m_context.RequirementMet);
    }

    protected override void OnAboutToReleaseContext() => _costWidget.Drop();
}
