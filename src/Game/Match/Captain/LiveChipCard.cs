using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The card in which a chip's page opens: it grows out of the chip and folds back into it.</summary>
public sealed partial class LiveChipCard : Component
{
    /// <summary>A page that is built in code.</summary>
    public interface IPage
    {
        /// <summary>Asked every frame: it must be cheap.</summary>
        float PreferredHeight(float width);

        /// <summary>The page came into view with the card's opening.</summary>
        void Arrive();
    }

    public bool isOpen => false;
}
