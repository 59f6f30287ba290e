/*
 * Draws one row of up to three skills, hiding the slot of any that is null. Binding fills the
 * slots and then tells the group's animator which of them hold a skill from a group; releasing
 * drops all three. The selectable properties are worked out from the bound context on each read
 * and are false without one.
 */
namespace Vantro.Orvex.Drevaner;

/// <summary>
/// A null marks an empty slot: a tree of four skills has only Left set in its second row.
/// </summary>
public class DrevanerSkillRowWidgetContext(ResearchProject? left, ResearchProject? center, ResearchProject? right)
{
    public ResearchProject? Left { get; } = left;
    public ResearchProject? Center { get; } = center;
    public ResearchProject? Right { get; } = right;
}

/// <summary>Up to three skills of a tree. Of those that belong to a group a patron uses one at a time.</summary>
public class DrevanerSkillRowWidget : Widget<DrevanerSkillRowWidgetContext>
{
    static readonly int s_leftSkillSelectable = NameHash.Of("LeftSkillSelectable");
    static readonly int s_centerSkillSelectable = NameHash.Of("CenterSkillSelectable");
    static readonly int s_rightSkillSelectable = NameHash.Of("RightSkillSelectable");

    [Stored] Animator _groupAnimator;
    [Stored] ResearchProjectWidget _left;
    [Stored] ResearchProjectWidget _center;
    [Stored] ResearchProjectWidget _right;

    public bool LeftSkillSelectable => IsSelectable(m_context?.Left);
    public bool CenterSkillSelectable => IsSelectable(m_context?.Center);
    public bool RightSkillSelectable => IsSelectable(m_context?.Right);

    protected override void OnDidBindContext()
    {
        Show(_left, m_context.Left);
        Show(_center, m_context.Center);
        Show(_right, m_context.Right);
        _groupAnimator.Enabled = true;
        _groupAnimator.SetBoolSafe(s_leftSkillSelectable, LeftSkillSelectable);
        _groupAnimator.SetBoolSafe(s_centerSkillSelectable, CenterSkillSelectable);
        _groupAnimator.SetBoolSafe(s_rightSkillSelectable, RightSkillSelectable);
    }

    protected override void OnAboutToReleaseContext()
    {
        _left.Drop();
        _center.Drop();
        _right.Drop();
    }

    /// <summary>
    /// A group has an id above zero. Null fails the pattern, so an empty slot is never selectable.
    /// </summary>
    static bool IsSelectable(ResearchProject? skill) => skill is { SkillGroupId: > 0 };

    void Show(ResearchProjectWidget? widget, ResearchProject? skill)
    {
        // The slot is shown again for a skill as well as hidden for null, since a widget bound
        // anew may have had it hidden.
        widget.SetShown(skill != null);
        if (skill != null)
            widget.Present(m_provider, skill);
    }
}
