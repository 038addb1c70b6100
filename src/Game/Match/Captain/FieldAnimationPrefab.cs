using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The players walk out to the middle before the first ball of a match.</summary>
public sealed partial class FieldAnimationPrefab : ProjectBaseBehavior
{
    public const string TEMPLATE = "prefabs/intro_field_animation_prefab";

    /// <summary>The field belongs to the live page again.</summary>
    public bool handedOver { get; private set; }

    public static void Register() => Templates.Register(TEMPLATE, () =>
    {
        var root = new Node("intro_field_animation").Fill();
        root.Add<FieldAnimationPrefab>();
        return root;
    });

    public void Initialise(MatchController controller, FieldSetup fieldSetup, ProjectBaseBehavior gamePlay, Action onCompleteAnimation)
    {
        handedOver = true;
        onCompleteAnimation();
        Node.Destroy();
    }
}
