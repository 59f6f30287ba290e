using System.Linq;

namespace Vantro.Client.UI;

/// <summary>Puts elements of one material beside each other, so that they are drawn together. Those from deeper levels become children too.</summary>
public class GroupChildrenByMaterialGroupID : Behaviour
{
    protected override void OnStarted() => Rearrange();

    public void Rearrange()
    {
        foreach (var member in GetComponentsInChildren<MaterialGroupID>(includeInactive: true).OrderBy(static member => member.GroupID))
        {
            member.Transform.SetParent(Transform);
            member.Transform.SiblingIndex = Transform.Children.Count - 1;
        }
    }
}
