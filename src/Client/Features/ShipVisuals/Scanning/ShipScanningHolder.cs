using System;
using System.Collections.Generic;
using System.Linq;
using static Vantro.Client.Core.ShipUtilityEditor;

namespace Vantro.Orvex.Ships;

/// <summary>
/// Knows where on a ship its parts are. They are objects below it whose names say what they are: "Cat_Weapon" with a camera "Cam", the point
/// "LookAt" that it looks at and a "UIHolder", and in it a "Slot1_Weapon_WeaponAny" for each part.
/// </summary>
public class ShipScanningHolder : Behaviour
{
    const string CategoryPrefix = "Cat_";
    const string SlotPrefix = "Slot";

    public List<ScanComponentRoot> ScanComponents { get; } = [];

    public ScanCategory? GetCategory(ComponentCategory category) => ScanComponents.OfType<ScanCategory>().FirstOrDefault(part => part.Category == category);

    public List<ScanComponent> GetSlotsByCategory(ComponentCategory category) => GetCategory(category)?.Children ?? [];

    /// <summary>A name that is no kind of part is a fault of the model.</summary>
    public static ScanComponentRoot ParseScanComponent(Transform part)
    {
        var holder = GetChildTransformByName(part, "UIHolder") ?? part;
        var camera = GetChildTransformByName(part, "Cam") is { } eye && GetChildTransformByName(part, "LookAt") is { } target ? new ScanCamera(eye.SceneObject.GetComponent<Camera>()!, target) : null;
        if (part.Name.StartsWith(CategoryPrefix, StringComparison.Ordinal))
        {
            var category = new ScanCategory { ComponentUiHolder = holder, ComponentCamera = camera, Category = Enum.Parse<ComponentCategory>(part.Name[CategoryPrefix.Length..]) };
            category.Children.AddRange(part.Children.Where(static child => child.Name.StartsWith(SlotPrefix, StringComparison.Ordinal)).Select(ParseScanComponent).Cast<ScanComponent>());
            return category;
        }

        if (!part.Name.StartsWith(SlotPrefix, StringComparison.Ordinal))
            return new ScanComponentRoot { ComponentUiHolder = holder, ComponentCamera = camera };

        var (start, end) = (part.Name.IndexOf('_') + 1, part.Name.LastIndexOf('_'));
        return new ScanComponent
        {
            ComponentUiHolder = holder, ComponentCamera = camera,
            Type = Enum.Parse<ComponentType>(part.Name[start..end]), WeaponSubType = Enum.Parse<ComponentSubType>(part.Name[(end + 1)..])
        };
    }

    protected override void OnCreated() => ScanComponents.AddRange(Transform.Children.Select(ParseScanComponent));
}
