using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

public static partial class ResultShareCard
{
    /// <summary>The result in one sentence, from the side of the user's club where it played.</summary>
    public static string Line(Scorecard scorecard)
    {
        var club = GameManager.currentGame?.playerTeam;
        if (!scorecard.isTeamPlaying(club)) return scorecard.getMatchSummary();
        string us = club!.name, them = scorecard.opponentOf(club).name;
        var margin = scorecard.getMargin();
        if (margin.noResult) return $"{us} and {them} had no result: rain";
        if (margin.winner == null) return $"{us} tied with {them}";
        string how = margin.superOver ? "in a super over" : $"by {utils.countOf(margin.value, margin.byRuns ? "run" : "wicket")}{(margin.dls ? " (DLS)" : "")}";
        return $"{us} {(margin.winner == club ? "beat" : "lost to")} {them} {how}";
    }

    public static string Caption(string line) => $"{line}. Build your own T20 club in Kestova.";

    public static string FileName(string kind) => $"kestova-{kind.Replace('_', '-')}.png";

    /// <summary>The dialog asked before it gave away a name that is taken, but not for the one with our ending.</summary>
    private static string AsPicture(string path)
    {
        const string ending = ".png";
        if (path.EndsWith(ending, StringComparison.OrdinalIgnoreCase)) return path;
        string free = path + ending;
        // Where he may not look, every name seems taken.
        for (int n = 2; Files.Exists(free); n++) free = n < 1000 ? $"{path} {n}{ending}" : throw new IOException("No name is free there.");
        return free;
    }

    /// <summary>Lets the player save a picture where he likes, with its caption ready to be pasted. That counts as shared.</summary>
    /// <param name="picture">Is released here.</param>
    /// <param name="kind">The picture's, such as "hat_trick".</param>
    public static void Send(Texture picture, string caption, string kind)
    {
        // The file is being made while the player looks for a place.
        var file = Task.Run(picture.Png);
        SaveDialog.Show(Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.MyPictures), FileName(kind)), async path =>
        {
            bool saved = false;
            try
            {
                byte[] png = await file;
                if (path == null) NoticeOverlay.loadBad("No place could be chosen", "This system can't ask you for one, so the picture was not saved.");
                else if (path.Length == 0) ToastOverlay.loadToast("The picture was not saved.", bad: true);
                else
                {
                    await Task.Run(() => Files.WriteAtomically(AsPicture(path), png, toShow: true));
                    saved = true;
                }
            }
            catch (Exception error)
            {
                if (error is IOException or UnauthorizedAccessException) Log.Warning($"A picture was not saved: {error.Message}");
                else VornAnalytics.logHandledException(error);
                NoticeOverlay.loadBad("The picture was not saved", "It could not be written there. Another folder may have room for it.");
            }
            finally { picture.Dispose(); }
            if (saved)
            {
                Clipboard.Text = caption;
                ToastOverlay.loadToast("Picture saved, caption copied.");
            }
            VornAnalytics.logEvent(saved ? "Shared" : "NotShared", [new("target", "file"), new("type", kind)]);
            if (saved) ShareCoins.Answer();
        });
    }
}
