/*
 * Lays the toss out and brings it up to date every frame. Draw takes one frame of values from the
 * phase clocks, sets the field, then fades and words, and ends with Place for whatever stands on
 * the field. The field goes first because OnScreen converts through its present position and
 * scale. Lower places the field until Ready supplies a node to follow; from then on Follow copies
 * that node, and Settle repeats this just before drawing.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

public sealed partial class TossView
{
    private Vector2 laidOutFor = new(-1);
    /// <summary>
    /// lowered is the share of drop now applied: 1 is mid-screen, 0 the match page's place, and -1
    /// forces the next Lower to place the field afresh.
    /// </summary>
    private float scale = 1, drop, lowered = -1;

    /// <summary>The field and the title of the match's page, once it has taken over.</summary>
    private Node? followed, followedCard;

    private Vector2 Screen => Node.Size;

    private void Lay()
    {
        if (Screen.X <= 0 || Screen.Y <= 0) return;
        (laidOutFor, lowered) = (Screen, -1);
        read.Fit(Screen.X);
        // The field has the size that the match's page will give it.
        float height = Screen.Y - FieldFirstPage.FIELD_TOP - FieldFirstPage.FIELD_BOTTOM;
        scale = FieldFirstPage.FieldScale(Screen.X, height);
        // With margins of, say, 100 above and 160 below on a height of 600, the space is 340 and
        // the drop 170 + 160 - 300 = 30.
        drop = MathF.Max(0, height / 2 + FieldFirstPage.FIELD_BOTTOM - Screen.Y / 2);
        yourCaptain.Lay(scale);
        theirCaptain.Lay(scale);
        Lower();
    }

    /// <summary>The field stands in the middle of the screen; when no match's page comes it rises to its place there.</summary>
    private void Lower()
    {
        float rises = phase == Phase.After && handing == Handing.Alone ? InningsWalkout.InOutSine((t - TossAtGround.GoesAt(won) - TossAtGround.BACK) / InningsWalkout.GLIDE) : 0;
        if (followed != null || lowered == 1 - rises) return;
        lowered = 1 - rises;
        band.OffsetMin = new(0, FieldFirstPage.FIELD_BOTTOM - drop * lowered);
        band.OffsetMax = new(0, -FieldFirstPage.FIELD_TOP - drop * lowered);
        field.Node.Position = default;
        field.Node.Scale = new(scale);
        stadium.Fit(field.Node);
    }

    private void Follow()
    {
        if (followed is not { Exists: true } live) return;
        field.Node.Position = live.PointIn(field.Node.Parent!, live.Rect.Centre) - field.Node.Parent!.Rect.Centre;
        // The two fields hang under different nodes, so world scales are compared: 1.5 there over
        // 2 here gives .75. The floor prevents a division by zero.
        scale = live.WorldScale.X / MathF.Max(Node.WorldScale.X, 1e-4f);
        field.Node.Scale = new(scale);
        if (ground.Node.On) stadium.Fit(field.Node);
    }

    private Vector2 OnScreen(Vector2 onField) => field.Node.PointIn(over, onField) - over.Rect.Centre;

    /// <summary>The page below may have moved after this frame's step.</summary>
    private void Settle()
    {
        // A new screen size needs the whole layout; otherwise only a followed field is copied
        // again, along with what stands on it.
        if (Vector2.DistanceSquared(Screen, laidOutFor) >= 1e-10f) { Lay(); Draw(); }
        else if (followed != null) { Follow(); Place(); }
    }

    private void Draw()
    {
        if (laidOutFor.X < 0) Lay();
        // Lay gives up while the screen has no size, so nothing is drawn until it has one.
        if (laidOutFor.X < 0) return;
        var frame = TossAtGround.At(Clocks, won);
        Lower();
        Follow();
        ShowScreen(frame);
        ShowCard(frame);

        float lost = frame.down ? frame.lost : 0;
        yourCaptain.Feel(frame.down && won ? AvatarMood.Happy : AvatarMood.Focused, won ? 0 : lost);
        theirCaptain.Feel(frame.down && !won ? AvatarMood.Happy : AvatarMood.Focused, won ? lost : 0);
        called.Say(TossAtGround.Call(heads));
        chosen.Say(TossAtGround.Chosen(userBats));
        theirs.Say(TossAtGround.Chosen(!userBats));
        ask.Show(frame.ask);
        called.Show(frame.called);
        choose.Show(frame.choose);
        chosen.Show(frame.chosen);
        theirs.Show(frame.theirs);
        coinFade.Opacity = frame.coin;
        read.Show(frame.read, frame.readLine, frame.readTheirs, userBats);
        Place();
    }

    private void ShowScreen(TossAtGround.Frame frame)
    {
        cover.Opacity = frame.cover;
        cover.Node.On = frame.cover > 0;
        // They stand on the ground, but are drawn over its cover.
        drills.Opacity = 1 - frame.cover;
        float leaves = phase == Phase.After && handing == Handing.Alone
            ? TossAtGround.Fade(t, TossAtGround.GoesAt(won) + TossAtGround.BACK + InningsWalkout.GLIDE, TossAtGround.LEAVE) : 0;
        // The two fades multiply, so either can empty the screen alone. dismissed is -1 until
        // Dismiss; at .05 of .15 seconds two thirds remain.
        all.Opacity = (1 - leaves) * (dismissed < 0 ? 1 : 1 - Math.Clamp(dismissed / Dismissal, 0, 1));
        float gone = handing == Handing.Walkout ? frame.gone : 0;
        ground.Opacity = 1 - gone;
        ground.Node.On = gone < 1;
        // The same ground lies below: between the two nothing may darken it.
        dark.Color = gone > 0 ? Color.Clear : Palette.Page;
        // blocksAndroidBack reads this too, so taps and the back key are released together, once
        // the match's page has the ground and Going is true.
        canvas.TakesTaps = handing != Handing.Walkout || !Going;
    }

    private void ShowCard(TossAtGround.Frame frame)
    {
        string theyWon = TossAtGround.TheyWon(ClubShortName.Of(them));
        if (frame.told) CardWords(TossAtGround.YouAre(userBats), theyWon);
        else if (frame.down) CardWords(won ? TossAtGround.YOU_WON : theyWon, resultHeads ? TossAtGround.HEADS : TossAtGround.TAILS);
        else CardWords(TossAtGround.THE_TOSS, "");
        cardFade.Opacity = frame.card;
    }

    private void Place()
    {
        var clocks = Clocks;
        PutCaptain(yourCaptain);
        PutCaptain(theirCaptain);
        warmUps?.Draw(drill, SinceSelection, groundLevel, OnScreen, scale);
        if (motion != null) PlaceCoin(motion.At(MathF.Max(0, clocks.toss)));

        // Half the token grows with the field, while the ring, edge and gap of 6 do not. The
        // bubbles use At, so the captains are put first.
        float lift = TossCaptain.Token / 2 * scale + TossCaptain.Ring + TossCaptain.Edge + 6;
        foreach (var bubble in new[] { ask, called, choose, chosen }) bubble.Place(yourCaptain.At, lift, Screen.X);
        theirs.Place(theirCaptain.At, lift, Screen.X);
        // lowered can remain -1 after a new layout, since Lower returns early for a followed
        // field; the floor of 0 keeps that from shifting the card.
        card.Position = followedCard is { Exists: true } title
            ? title.PointIn(over, title.Rect.Centre) - over.Rect.Centre
            : OnScreen(default) + new Vector2(0, 174 + drop * MathF.Max(0, lowered));

        void PutCaptain(TossCaptain captain)
        {
            // With reduced motion the captains stand at the end of their walk until the After
            // phase.
            var token = ReducedMotion.Enabled && phase != Phase.After ? new(captain.walk.to, 1, 1) : TossAtGround.TokenAt(captain.walk, won, clocks);
            captain.Put(OnScreen(token.at), token);
        }
    }

    private void PlaceCoin(CoinFlipMotion.Frame frame)
    {
        var pose = CoinFlipMotion.PoseOf(frame);
        var drawn = TossAtGround.CoinAt(frame, OnScreen(TossAtGround.COIN_FROM), OnScreen(TossAtGround.COIN_TO), Screen);
        coin.Position = drawn.at;
        coin.Size = new(drawn.width);
        coin.Scale = new(drawn.scale);
        // The last argument is true when heads lies upward: with tails called and the called side
        // up, true == false gives false.
        coinPicture.Draw(pose, frame.twist, pose.calledFaceUp == heads);
        // The picture hangs under the coin's node, so the coin's scale is divided out of the
        // shadow first. At height 1 the other factors are 1.1 and .2.
        coinPicture.Shadow(drawn.shadow / MathF.Max(drawn.scale, 1e-4f), 1 + .1f * frame.height, pose, .45f - .25f * frame.height);
    }
}
