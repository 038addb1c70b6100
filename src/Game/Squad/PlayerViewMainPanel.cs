/*
 * Fills the skills tab with four skill rows, two facts the coach explains, and buttons for
 * statistics and for parting with the player. Created builds the rows once, before any player is
 * known; Initialize then fills them and may be called again with the same or another player. Each
 * PlayerSkillNumericItem shows a number with up to two chips, and PlayerViewSkillSources reads
 * those rows to decide which can be tapped. What the leave button says and does comes from
 * SquadActions, which is asked both when drawing and when clicked.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A player's skills, how he leads and grows, and the ways to let him go.</summary>
public sealed class PlayerViewMainPanel : ProjectBaseBehavior
{
    private const float ButtonsRow = 47, ButtonTop = 2, RowHeight = 36;

    /// <summary>
    /// The index is shared with Initialize and with PlayerViewSkillSources, which casts it to
    /// SkillSources.Skill. Changing the order here means changing it there too.
    /// </summary>
    private readonly PlayerSkillNumericItem[] skills = new PlayerSkillNumericItem[4];
    private PlayerViewSkillSources sources = null!;
    private Node leadership = null!, growth = null!, buttons = null!, releaseLine = null!;
    private Button statistics = null!, leave = null!, release = null!;
    private Player player = null!;

    protected override void Created()
    {
        var list = PageList.Add(Node, 0, 0).Node;
        string[] names = ["Consistency", "Aggression", "Control", "Incisiveness"];
        for (int i = 0; i < 4; i++) skills[i] = PlayerSkillNumericItem.Create(list, names[i]);
        // The callbacks read the player field when tapped and not now, since it is still unset
        // while the rows are built.
        leadership = Fact(list, "Leadership", () => CoachSpeechOverlay.Explain($"Leadership: {Title}", player.leadershipAttribute.getDescription()));
        growth = Fact(list, "Growth rate", () =>
        {
            var reasoning = PlayerGrowthRateManager.getPlayerGrowthRateReasoning(player);
            CoachSpeechOverlay.Explain($"Growth rate: {Growth}", PlayerGrowthRateManager.getGrowthReasoningStringForPlayer(player, reasoning));
        });
        buttons = Row("buttons");
        statistics = Slab(buttons, "statistics", "Statistics", () => loadPlayerStatsAdditive(player));
        leave = Slab(buttons, "leave", "", onClickReleasePlayer);
        releaseLine = Row("release_line");
        release = Slab(releaseLine, "release_player", "", () => ReleasePlayer());
        sources = Node.Add<PlayerViewSkillSources>();

        // The row only reserves the height; ShowButtons places the buttons inside it by hand.
        Node Row(string name)
        {
            var row = new Node(name, list);
            row.Add(new LayoutItem { PreferredHeight = ButtonsRow });
            return row;
        }

        static Button Slab(Node row, string name, string words, Action action)
        {
            var slab = SlabLayout.Create(row, name, words, SlabButton.Size.Regular, SlabLayout.Role.Go, action);
            return slab;
        }
    }

    private string Title => BannerPlayerAttributesConfig.Title(player.leadershipAttribute);

    /// <summary>
    /// Goes from the reasoning to the rate and from the rate to its title, worked out afresh at
    /// each read.
    /// </summary>
    private string Growth => PlayerGrowthRateManager.getGrowthRateTitle(PlayerGrowthRateManager.growthReasoningToGrowthRate(PlayerGrowthRateManager.getPlayerGrowthRateReasoning(player)));

    /// <summary>A fact that the coach explains.</summary>
    private static Node Fact(Node list, string name, Action explain)
    {
        var row = new Node(name, list);
        row.Add(new LayoutItem { PreferredHeight = RowHeight });
        row.Add(new Image { Color = Palette.Card });
        row.Add<SButton>().OnClick(explain);
        new Node("label", row).Fill(12, 0, 12, 0).Write(name, 14, Color.White);
        // The value text is filled in by Initialize. Its right inset of 26 clears the chevron,
        // which covers 12 to 17 from the edge.
        new Node("value", row).Fill(12, 0, 26, 0).Write("", 14, VornColor.TEXT_MUTED, Align.MiddleRight);
        SquadControlsUI.chevron(new Node("chevron", row) { Anchor = new(1, .5f), Pivot = new(1, .5f), Growth = new(5, 10), Position = new(-12, 0) }, VornColor.TEXT_FAINT);
        return row;
    }

    public void Initialize(Player player)
    {
        this.player = player;
        var skill = player.currentSkill;
        skills[0].Initialise(skill.consistency, player.getSeasonConsistencyGain(), player.getRawConsistencyAttributeModifier());
        skills[1].Initialise(skill.aggression, player.getSeasonAggressionGain(), player.getRawAggressionAttributeModifier());
        // A wicketkeeper gets no numbers for the two bowling skills, and their chips are switched
        // off, so these rows cannot be unfolded either.
        if (player.isWicketKeeper())
        {
            skills[2].InitialiseNA();
            skills[3].InitialiseNA();
        }
        else
        {
            skills[2].Initialise(skill.economy, player.getSeasonEconomyGain(), player.getRawEconomyAttributeModifier());
            skills[3].Initialise(skill.incisiveness, player.getSeasonIncisivenessGain(), player.getRawIncisivenessAttributeModifier());
        }
        // Has to follow the four rows above, because it looks at whether each boost chip is on.
        sources.Init(player, skills);
        leadership.Child("value")!.Get<Label>()!.Text = Title;
        // Icon players and retired ones have no growth row, and the rate is not worked out for
        // them.
        growth.On = player is not IconPlayer and { isRetired: false };
        if (growth.On) growth.Child("value")!.Get<Label>()!.Text = Growth;
        ShowButtons();
    }

    private void ShowButtons()
    {
        bool own = player.isUserTeamPlayer();
        // Statistics are offered for anyone at a club and for former players of the user's team.
        // If neither button is wanted, the whole row goes.
        statistics.Node.On = player.team != null || player.wasEverUserTeamPlayer();
        leave.Node.On = own;
        releaseLine.On = false;
        buttons.On = statistics.Node.On || own;
        float height = SlabButton.Height(SlabButton.Size.Regular), half = SlabLayout.PairGap / 2;
        // Beside the leave button, statistics takes the left half; alone, it keeps that half width
        // but is centred, from .25 to .75.
        LiveChipCard.Between(statistics.Node, own ? 0 : .25f, own ? .5f : .75f, own ? half : 0, own ? -half : 0, ButtonTop, height);
        LiveChipCard.Between(leave.Node, .5f, 1, half, -half, ButtonTop, height);
        LiveChipCard.Between(release.Node, .5f, 1, half, -half, ButtonTop, height);
        if (!own) return;
        var row = SquadActions.LeaveRow(player, game);
        Dress(leave, row);
        // The second line appears only when the first button does something other than release,
        // such as putting him up for sale. Release is thus offered once, in either place.
        releaseLine.On = row.action != SquadActions.Action.Release;
        if (releaseLine.On) Dress(release, SquadActions.ReleaseRow(player));
    }

    private static void Dress(Button button, SquadActions.Row row)
    {
        button.Node.Find<Label>(withOff: true)!.Text = row.action == SquadActions.Action.Release ? "Release player" : row.label;
        SlabLayout.Paint(button, row.release ? SlabLayout.Role.Danger : SlabLayout.Role.Go);
        // The same buttons serve one player after another, so a block from before has to be
        // cleared when the new row has none.
        if (row.blocked.Length > 0) Unavailable.Set(button, row.blocked, row.explain, speaker: row.speaker);
        else Unavailable.Clear(button);
    }

    private void onClickReleasePlayer()
    {
        // Asked again at the click, because the player's situation may have changed since the
        // button was drawn. A blocked row is explained and nothing else happens.
        var row = SquadActions.LeaveRow(player, game);
        if (row.blocked.Length > 0) SquadActions.Explain(row);
        else if (row.action == SquadActions.Action.SeeBids) MarketScene.ShowSales(null);
        else if (row.action == SquadActions.Action.PutUpForSale) MarketScene.PutUpForSale(player, null);
        else ReleasePlayer();
    }

    // The page of somebody who has left closes, and the next one shows the money.
    private void ReleasePlayer() => PlayerLeaves.Ask(player, value =>
    {
        if (value >= 2) Payments.TellCash();
        (scene as BackButtonInterface)?.onClickBack();
    });
}

/// <summary>A skill with its number, what the season changed and what his traits add.</summary>
public sealed class PlayerSkillNumericItem : Component
{
    private const float RowHeight = 36, ValueWidth = 34, ChipHeight = 18, ChipGap = 6, Right = 12;

    private FormattedIntTextPrefab skillValue = null!;
    private Label skillBoostBecauseOfBanners = null!, seasonChangeText = null!;
    /// <summary>
    /// Starts at 0, so the first value other than 0 counts up from there.
    /// </summary>
    private int previousValue;

    /// <summary>
    /// PlayerViewSkillSources uses the boost chip twice: its being on makes a row a candidate for
    /// unfolding, and its centre is where the card's notch points.
    /// </summary>
    public Image skilBoostBackground = null!, seasonChangeBackground = null!;

    public static PlayerSkillNumericItem Create(Node list, string name)
    {
        var row = new Node(name, list);
        row.Add(new LayoutItem { PreferredHeight = RowHeight });
        row.Add(new Image { Color = Palette.Card });
        new Node("label", row).Fill(12, 0, 12, 0).Write(name, 14, Color.White);
        var value = new Node("value", row) { AnchorMin = new(1, 0), AnchorMax = new(1, 1), Pivot = new(1, .5f), Growth = new(90, 0), Position = new(-Right, 0) };
        value.Write("", 16, Color.White, Align.MiddleRight, bold: true);
        var item = new PlayerSkillNumericItem { skillValue = value.Add<FormattedIntTextPrefab>() };
        (item.skilBoostBackground, item.skillBoostBecauseOfBanners) = Chip("boost");
        (item.seasonChangeBackground, item.seasonChangeText) = Chip("season");
        return row.Add(item);

        (Image, Label) Chip(string called)
        {
            // The width of 20 is provisional; Show sets it from the text.
            var chip = new Node(called, row) { Anchor = new(1, .5f), Pivot = new(1, .5f), Growth = new(20, ChipHeight) };
            var fill = chip.Add(new Image { TakesTaps = false });
            return (fill, new Node("text", chip).Fill().Write("", 12, Color.White, Align.MiddleCentre));
        }
    }

    public void Initialise(int value, int changeThisSeason, int boost)
    {
        skillValue.isNotApplicable = false;
        // A redraw with an unchanged value does not run the count again.
        if (previousValue != value) skillValue.tween(previousValue, value, 0);
        previousValue = value;
        // Chips are set from right to left, starting 12 + 34 = 46 from the edge. A boost chip 30
        // wide puts the season chip at 46 + 30 + 6 = 82; without a boost the season chip moves up
        // to 46.
        float right = Right + ValueWidth;
        right = Show(skilBoostBackground, skillBoostBecauseOfBanners, boost, "", right);
        Show(seasonChangeBackground, seasonChangeText, changeThisSeason, " season", right);
    }

    public void InitialiseNA()
    {
        skillValue.isNotApplicable = true;
        skilBoostBackground.Node.On = seasonChangeBackground.Node.On = false;
    }

    /// <summary>
    /// Returns the distance from the right edge at which the next chip starts. A change of 0 hides
    /// the chip and gives back the same distance, so no gap is left.
    /// </summary>
    private static float Show(Image chip, Label text, int change, string after, float right)
    {
        chip.Node.On = change != 0;
        if (change == 0) return right;
        text.Text = AttributeIcons.Signed(change) + after;
        chip.Color = change > 0 ? VornColor.BANNER_POSITIVE : VornColor.BANNER_NEGATIVE;
        // Measured after the text is set, with 12 added as room around it.
        chip.Node.Width = MathF.Ceiling(text.TextWidth) + 12;
        chip.Node.X = -right;
        return right + chip.Node.Width + ChipGap;
    }
}
