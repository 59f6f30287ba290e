/*
 * Lets the coordinates of a battle be filled from their JSON form.
 */
namespace Vantro.OrvexServer.Models
{
    public partial class BattleResult
    {
        public PlanetSlotsConfig.Types.Slot Coordinates { get; set; }

        public SlotJSON CoordsJSON
        {
            // A null is replaced by SlotJSON.Zero before it is stored in Coordinates.
            set => Coordinates = value ?? SlotJSON.Zero;
        }
    }
}
