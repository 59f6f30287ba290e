/*
 * Writes a ship's name and strength into a row, and its place too if the row has a label for it.
 */
namespace Vantro.Client.Tools;

public sealed class ShipWidget : Widget<ListedShip>
{
    [Stored] Label title;
    [Stored] Label? detail;
    [Stored] Label value;

    protected override void SetWidgetData()
    {
        title.Text = m_context.Name;
        value.Text = $"{m_context.Strength:N0}";
        if (detail != null)
            detail.Text = m_context.Place;
    }

    protected override void ClearWidgetData() => title.Text = value.Text = "";
}
