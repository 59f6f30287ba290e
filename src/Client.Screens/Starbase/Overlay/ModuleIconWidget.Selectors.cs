using System;

namespace Vantro.Orvex.Starbase;

public partial class ModuleIconWidget
{
    enum FloatyState
    {
        Resource, Action
    }

    /// <summary>Chooses the picture: that of a resource, or that of an action and its state. Asked for the same again it does nothing.</summary>
    [Serializable]
    public class Selectors
    {
        [Stored] ImageSelector _imageSelector = null!;
        [Stored] ColourSelector _colourSelector = null!;
        [Stored] string _resourceKey = "resource_{0}";

        /// <summary>Gets the key of a <see cref="ModuleIconType"/>, and that of its highlight or the tier of the work.</summary>
        [Stored] string _actionKey = "module_{0}";

        /// <inheritdoc cref="_actionKey"/>
        [Stored] string _actionColourKey = "glow_{1}";

        FloatyState? _currentState;
        (string First, string Second) _shown;

        public void SetResourceIdentifierParams(long id) => Show(FloatyState.Resource, _resourceKey, _resourceKey, id.ToString(), "");

        public void SetProgressIdentifierParams(ModuleIconType type, string key) => Show(FloatyState.Action, _actionKey, _actionColourKey, type.Key, key);

        void Show(FloatyState state, string picture, string colour, string first, string second)
        {
            if (state == _currentState && _shown == (first, second))
                return;

            (_currentState, _shown) = (state, (first, second));
            _imageSelector.OverrideBaseIdentifier(picture);
            _imageSelector.SetIdentifierParams(first, second);
            _colourSelector.OverrideBaseIdentifier(colour);
            _colourSelector.SetIdentifierParams(first, second);
        }
    }
}
