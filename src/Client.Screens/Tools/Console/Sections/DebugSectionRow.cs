/*
 * Shows one section as a row, and passes its button presses on to the DebugSections list that
 * provides it.
 */
using static Vantro.Client.Sections.SectionDirectorBase;

namespace Vantro.Client.Tools;

public sealed class DebugSectionRow : Widget<DebugSection>
{
    /// <summary>One for each state.</summary>
    [Stored] Color[] _colours = [];
    [Stored] Label _name;
    [Stored] Label _state;
    [Stored] Button _load;
    [Stored] Label _loadText;
    [Stored] Button _enter;

    DebugSections List => (DebugSections)m_provider!;

    public void Load() => List.Load(m_context);

    public void Enter() => List.Enter(m_context.Id);

    protected override void SetWidgetData()
    {
        // An asterisk marks a section whose memory setting is not the default.
        _name.Text = $"{(m_context.Memory == MemorySetting.Default ? "" : "*")}{m_context.Id}";
        // The state's number is the index, so _colours needs an entry for each value or this
        // throws.
        _name.Color = _state.Color = _colours[(int)m_context.State];
        _state.Text = $"{m_context.State}{(m_context.WasUnloadedLast ? "   Unloaded Last" : "")}";
        _loadText.Text = m_context.State == State.NotLoaded ? "Preload" : "Unload";
        // The active section can be neither unloaded nor entered from here.
        _load.Interactable = _enter.Interactable = m_context.State != State.Active;
    }
}
