using Kestova.Engine;

namespace Kestova.Screens;

public sealed partial class CreateTeamView : Component;
