/*
 * Makes a change of season fail halfway and checks that the career last saved comes back whole.
 * The test saves a finished season, damages the career in memory, steps the change to its pause
 * and tries to save there. It then lets the change fail and plays on with the restored game.
 */
using Kestova.Engine;
using Xunit;

namespace Kestova.Career.Tests;

public class SeasonChangeFailureTests
{
    /// <summary>
    /// Clubs have moved by the time the new season cannot be made: nothing of that may reach the disk, not even when the
    /// window is closed while the last file is still being read.
    /// </summary>
    [Fact]
    [ProvokesErrors]
    public async Task A_change_that_fails_gives_the_last_saved_career_back()
    {
        string oldPath = GameManager.persistentPath;
        // The path is static and shared, so it must point to an empty folder before the career
        // begins and be put back afterwards.
        GameManager.persistentPath = Directory.CreateTempSubdirectory("kestova-season").FullName;
        try
        {
            using HeadlessCareer career = new();
            career.PlaySeason();
            Assert.True(await SaveGameAppStateDefinition.definition.saveGameAsync(synchronousWrite: true));
            Division elsewhere = career.Game.divisions.Find(division => !division.isUserTeamDivision())!;
            // Puts the user's club into a second division. This comes after the save, so the file
            // stays sound and only the change in memory fails.
            elsewhere.teams.Insert(elsewhere.teams.Count / 2, career.Club);

            byte[] saved = await File.ReadAllBytesAsync(JsonSaveExporter.PathForSlot(GameManager.slotBeingUsed), TestContext.Current.CancellationToken);

            // The change is an iterator and does nothing until it is stepped. Two steps leave it
            // waiting for its last file.
            var change = career.Game.seasonManager.initNewSeason();
            Assert.True(change.MoveNext());
            Assert.True(change.MoveNext(), "The last file was there at once.");
            Assert.False(await SaveGameAppStateDefinition.definition.saveGameAsync(synchronousWrite: true));
            Assert.Equal(saved, await File.ReadAllBytesAsync(JsonSaveExporter.PathForSlot(GameManager.slotBeingUsed), TestContext.Current.CancellationToken));
            // Drops what was logged so far. From here on even the failure may reach the test only
            // as an exception, not as a logged error.
            career.Troubles.Clear();
            var failure = Assert.Throws<InvalidOperationException>(() => Routine.RunToEnd(change));

            Assert.Contains("exactly one", failure.Message);
            Assert.False(SeasonManager.isChangingSeason);
            Assert.False(SaveGameCheckpoint.yesPleaseSave);
            // The career helper still holds the failed game, so the restored one is fetched anew.
            Game back = GameManager.currentGame;
            Assert.NotSame(career.Game, back);
            Assert.Equal(2026, back.currentYear);
            Assert.Equal(career.Club.name, back.playerTeam.name);
            Assert.True(back.isSeasonComplete());
            Routine.RunToEnd(back.seasonManager.initNewSeason());
            Assert.Equal(2027, back.currentYear);
            while (back.getUserNextFixture() is { } fixture) new MatchController(fixture, fixture.homeTeam).simulateGame();
            Assert.True(back.isSeasonComplete());
            Assert.Empty(career.Troubles);
        }
        finally
        {
            // Delete first: once the old path is back, this line would remove the real folder.
            Directory.Delete(GameManager.persistentPath, recursive: true);
            GameManager.persistentPath = oldPath;
        }
    }
}
