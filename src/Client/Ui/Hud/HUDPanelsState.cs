using System;
using System.Runtime.InteropServices;

namespace Vantro.Orvex.HUD;

/// <summary>A wish for the panel of each element. The fields stand in the order of <see cref="HUDElements"/>.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct HUDPanelsState
{
    [Stored] public PanelState PlayerProfile;
    [Stored] public PanelState Chat;
    [Stored] public PanelState Resources;
    [Stored] public PanelState Offers;
    [Stored] public PanelState Jobs;
    [Stored] public PanelState Missions;
    [Stored] public PanelState Navigation;
    [Stored] public PanelState StationStatus;
    [Stored] public PanelState FleetBar;
    [Stored] public PanelState LeftThumb;
    [Stored] public PanelState RightThumb;
    [Stored] public PanelState AllianceHelp;
    [Stored] public PanelState Loyalty;
    [Stored] public PanelState HudFrame;
    [Stored] public PanelState WaveDefense;

    public HUDPanelsState(PanelState state) => All(ref this).Fill(state);

    /// <summary>Sets one element; the others stay as they are.</summary>
    public HUDPanelsState(HUDElements element, PanelState state) : this(PanelState.Ignore)
    {
        if (element.Value is >= 0 and < HUDElements.Length)
            this[element.Value] = state;
    }

    public static HUDPanelsState AllCollapsed => new(PanelState.Collapsed);
    public static HUDPanelsState IgnoreAll => new(PanelState.Ignore);

    public PanelState this[int index]
    {
        get => All(ref this)[Check(index)];
        set => All(ref this)[Check(index)] = value;
    }

    static Span<PanelState> All(ref HUDPanelsState states) => MemoryMarshal.CreateSpan(ref states.PlayerProfile, HUDElements.Length);

    static int Check(int index) => index is >= 0 and < HUDElements.Length
        ? index : throw new ArgumentOutOfRangeException(nameof(index), $"index {new HUDElements(index)} not one of the recognised values!");
}
