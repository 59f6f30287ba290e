using System.Globalization;

namespace Vantro.OrvexServer.Models
{
    public partial class TreeNode
    {
        const string TranslationKey = "trans_id";

        public SlotJSON CoordsJSON { get; private set; }
        public PlanetSlotsConfig.Types.Slot CurrentCoords { get; set; }

        public SlotJSON CurrentCoordsJSON
        {
            set
            {
                CoordsJSON = value;
                CurrentCoords = value ?? SlotJSON.Zero;
            }
        }

        /// <summary>Names the text that the node is called by, where it has a name of its own.</summary>
        public long? TranslationId =>
            Attributes != null && Attributes.TryGetValue(TranslationKey, out string text) &&
            long.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out long id) ? id : null;
    }
}
